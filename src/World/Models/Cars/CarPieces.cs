using System.Numerics;

namespace ZarnWorld;

/// <summary>Builds a car's meshes. Each is named after the object that shows it.</summary>
public static class CarPieces
{
    public const string Body = "Body";
    public const string DriverDoor = "DriverDoor";
    public const string PassengerDoor = "PassengerDoor";
    public const string Exhaust = "Exhaust";
    public const string SteeringWheel = "SteeringWheel";
    public const string Needle = "Needle";
    public const string IndicatorLamp = "IndicatorLamp";
    public const string HandbrakeLamp = "HandbrakeLamp";

    /// <summary>Material of the dashboard lamps. It's so dark that they can hardly be seen until they are lit.</summary>
    const string DarkLamp = nameof(Finish.Trim);

    public const string Middle = "Middle";
    public const string Far = "Far";
    public const string Distant = "Distant";
    public const string Shadow = "Shadow";

    static readonly Panel[] Fitted = [Panel.Hood, Panel.FrontBumper, Panel.RearBumper, Panel.Skirts];

    public static Dictionary<string, CarPiece> Build(CarData data)
    {
        var pieces = data.IsTrailer ? TrailerBody.Build(new CarShape(data)) : Build(new CarSkins(data));
        pieces[Shadow] = pieces[Shadow].Merged();
        string[] whole = [Body, Middle, Far, Distant];
        string[] slots = [.. whole.SelectMany(name => pieces[name].Slots).Distinct()];
        foreach (var name in whole)
            pieces[name] = pieces[name].Aligned(slots);
        return pieces;
    }

    static Dictionary<string, CarPiece> Build(CarSkins skins)
    {
        var shape = skins.Shape;
        var pieces = new Dictionary<string, CarPiece> { [Body] = CarPiece.Make(Body, builder => BuildBody(builder, skins)) };
        if (shape.Data.Exhaust.At.Length > 0)
            pieces[Exhaust] = CarPiece.Make(Exhaust, builder => BodyDetails.Exhaust(builder, skins.Body, shape));
        foreach (var panel in Fitted)
            if (skins.Body.Triangles.Exists(t => t.Panel == (byte)panel))
                pieces[panel.ToString()] = CarPiece.Make(panel.ToString(), builder =>
                    AddBothSides(builder, skins.Body, t => t.Panel == (byte)panel)
                );
        if (shape.Data.Wing > 0)
            pieces[nameof(CarPart.RearWing)] = CarParts.Build(skins, CarPart.RearWing, 0);
        if (shape.Data.MovingWing is not null)
        {
            pieces[nameof(CarPart.RearWing)] = CarPiece.Make(nameof(CarPart.RearWing), builder => MovingWing.BuildBlade(builder, skins));
            pieces[MovingWing.Stands] = CarPiece.Make(MovingWing.Stands, builder => MovingWing.BuildStands(builder, shape));
        }
        if (shape.Data.Doors.Length > 0)
        {
            pieces[DriverDoor] = CarPiece.Make(DriverDoor, builder => BuildDoor(builder, skins, -1f));
            pieces[PassengerDoor] = CarPiece.Make(PassengerDoor, builder => BuildDoor(builder, skins, 1f));
        }
        if (shape.Data.Cabin is not null)
        {
            pieces[SteeringWheel] = CarPiece.Make(SteeringWheel, CarInterior.Wheel);
            pieces[Needle] = CarPiece.Make(Needle, CarInterior.Needle);
            pieces[IndicatorLamp] = CarPiece.Make(IndicatorLamp, builder => CarInterior.Lamp(builder, DarkLamp));
            pieces[HandbrakeLamp] = CarPiece.Make(HandbrakeLamp, builder => CarInterior.Lamp(builder, DarkLamp));
        }
        CarLevels.Build(pieces, skins);
        return pieces;
    }

    static void BuildBody(MeshBuilder builder, CarSkins skins)
    {
        var (shape, data) = (skins.Shape, skins.Shape.Data);
        AddBothSides(builder, skins.Body, static t => t.Panel is 0);
        if (skins.Cabin is { } cabin)
        {
            AddBothSides(builder, cabin, static t => t.Panel is 0);
            new CarInterior(shape, data.Cabin!).Build(builder);
            BodyDetails.Wipers(builder, cabin);
        }
        foreach (var door in data.Doors.Skip(1))
        foreach (var side in (float[])[-1f, 1f])
            BodyDetails.Handle(builder, skins.Body, shape, door, side);
        foreach (var extra in data.Extras)
            BodyExtras.Build(builder, skins, extra);
        BodyDetails.WheelWells(builder, shape);
        BodyDetails.Badges(builder, skins.Body, shape);
        BodyDetails.Plates(builder, skins.Body, shape);
    }

    /// <summary>Returns the hinge of a front door: the middle of its front edge.</summary>
    /// <param name="side">−1 for the driver's door on the left, 1 for the one on the right.</param>
    public static Vector3 HingeOf(CarShape shape, float side)
    {
        var z = shape.Data.Doors[0][0];
        return new(side * (shape.HalfWidth(z) - shape.Data.Levels.Side.Min() - 0.03f), (shape.Floor(z) + shape.Shoulder(z)) / 2, z);
    }

    static void BuildDoor(MeshBuilder builder, CarSkins skins, float side)
    {
        const float Thickness = 0.06f;
        var shape = skins.Shape;
        var hinge = HingeOf(shape, side);
        AddSkin(skins.Body, Thickness, isLined: false);
        if (skins.Cabin is { } cabin)
            AddSkin(cabin, CabinCuts.LiningThickness, isLined: true);
        builder.Place = Matrix4x4.CreateTranslation(-hinge);
        BodyDetails.Mirror(builder, shape, side);
        BodyDetails.Handle(builder, skins.Body, shape, shape.Data.Doors[0], side);
        DoorTrim.AddArmrest(builder, skins.Body, shape, Thickness, side);
        builder.Place = Matrix4x4.Identity;

        void AddSkin(Skin skin, float thickness, bool isLined)
        {
            var door = skin.Extract(t => t.Panel == (byte)Panel.Door);
            door.Extrude(
                door.OpenEdges(t => t.Zone != (byte)Zone.Inside && t.Finish != (byte)Finish.Glass),
                v => v.Position - v.Normal * thickness,
                new(0, 0, 0, (byte)Finish.PaintPlain, 0, (byte)Zone.Inside)
            );
            if (!isLined)
            {
                door.AddLining(
                    t => t.Zone != (byte)Zone.Inside,
                    thickness,
                    t => t with { Finish = (byte)Finish.Interior, Zone = (byte)Zone.Inside }
                );
                CarSkins.SimplifyMore(door, Finish.Interior, 0.003f);
                DoorTrim.Upholster(door, shape);
            }
            else if (!shape.Data.Cabin!.IsOpen)
                DoorTrim.AddPane(door);
            // Around tight corners, the inner side of the edge overlaps itself.
            door.Remove(t => t.Zone == (byte)Zone.Inside && door.IsFlipped(t));
            foreach (var tint in door.Triangles.Select(t => DoorTrim.TintOf(t, shape.Data)).Distinct())
            {
                builder.Color = tint;
                door.AddTo(builder, t => DoorTrim.TintOf(t, shape.Data) == tint, SlotOf, mirrored: side < 0f, hinge);
            }
            builder.Color = Color.White;
        }
    }

    public static void AddBothSides(MeshBuilder builder, Skin skin, Predicate<SkinTriangle> where)
    {
        skin.AddTo(builder, where, SlotOf, mirrored: false);
        skin.AddTo(builder, where, SlotOf, mirrored: true);
    }

    static string SlotOf(byte finish) =>
        (Finish)finish switch
        {
            Finish.Gap => DarkParts.Seam,
            Finish.GapSide => nameof(Finish.Paint),
            _ => Names[finish],
        };

    static readonly string[] Names = Enum.GetNames<Finish>();
}
