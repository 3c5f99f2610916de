using System.Numerics;

namespace ZarnWorld;

/// <summary>Builds the tuning parts, each in several versions. Version 0 is the stock part.</summary>
public static class CarParts
{
    public static int VersionsOf(CarPart part) =>
        part switch
        {
            CarPart.Rims => RimFaces.Count,
            CarPart.Decal => Decals.Count + 1,
            CarPart.RearWing => 4,
            _ => 3,
        };

    /// <summary>Builds a part in the car's local space. Rims are built by the <see cref="WheelShop"/> instead.</summary>
    public static CarPiece Build(CarSkins skins, CarPart part, int version) => CarPiece.Make($"{part}{version}", builder =>
        {
            switch (part)
            {
                case CarPart.Hood:
                    Hood(builder, skins, version);
                    break;
                case CarPart.Skirts:
                    AddPanelWithBlade(builder, skins, Panel.Skirts, Reach(version, 0.035f, 0.065f));
                    break;
                case CarPart.FrontBumper:
                    AddPanelWithBlade(builder, skins, Panel.FrontBumper, Reach(version, 0.05f, 0.085f));
                    if (version == 2)
                        Canards(builder, skins);
                    break;
                case CarPart.RearBumper:
                    AddPanelWithBlade(builder, skins, Panel.RearBumper, Reach(version, 0.03f, 0.05f));
                    if (version > 0)
                        Diffuser(builder, skins, version);
                    break;
                case CarPart.RearWing:
                    int style;
                    if (version == 0)
                        style = skins.Shape.Data.Wing;
                    else
                        style = version == skins.Shape.Data.Wing ? RearWings.Substitute : version;
                    RearWings.Build(builder, skins, style);
                    break;
                case CarPart.Decal:
                    Decals.Build(builder, skins, version);
                    break;
                default:
                    throw new ArgumentOutOfRangeException(nameof(part), part, "Not a part of the body.");
            }
        });

    static float Reach(int version, float first, float second) =>
        version switch
        {
            0 => 0f,
            1 => first,
            _ => second,
        };

    /// <summary>Adds the stock panel, with a carbon blade along its lower edge that extends outward by <paramref name="reach"/>.</summary>
    static void AddPanelWithBlade(MeshBuilder builder, CarSkins skins, Panel panel, float reach)
    {
        const float Thickness = 0.014f;
        var skin = skins.Body.Extract(t => t.Panel == (byte)panel);
        if (reach > 0f)
        {
            var like = new SkinTriangle(0, 0, 0, (byte)Finish.Carbon, 0, (byte)Zone.Under);
            bool IsLow(int vertex) => skin.Vertices[vertex].Position is var p && p.Y < skins.Shape.FloorAt(p) + 0.004f;
            var edges = skin.OpenEdges(_ => true).FindAll(e => IsLow(e.From) && IsLow(e.To));
            var outer = skin.Extrude(edges, v => v.Position + Outward(v.Normal) * reach, like);
            var lower = skin.Extrude(outer, v => v.Position - new Vector3(0, Thickness, 0), like);
            skin.Bridge(lower, edges, like);
        }
        CarPieces.AddBothSides(builder, skin, _ => true);

        static Vector3 Outward(Vector3 normal) =>
            normal.X == 0f && normal.Z == 0f ? Vector3.Zero : Vector3.Normalize(normal with { Y = 0f });
    }

    static void Hood(MeshBuilder builder, CarSkins skins, int version)
    {
        var skin = skins.Body.Extract(t => t.Panel == (byte)Panel.Hood);
        if (skin.Triangles.Count == 0)
            return;
        var (front, rear) = (skin.Vertices.Max(v => v.Position.Z), skin.Vertices.Min(v => v.Position.Z));
        var length = front - rear;
        if (version == 2)
        {
            // Carbon with two vents.
            skin.Mark(BodyCuts.IsPainted, t => t with { Finish = (byte)Finish.Carbon });
            var (near, far) = (rear + length * 0.30f, rear + length * 0.52f);
            BodyCuts.CutPatch(
                skin,
                new()
                {
                    On = PatchPlace.Top,
                    Finish = Finish.Gap,
                    Outline =
                    [
                        [0.16f, near],
                        [0.40f, near],
                        [0.36f, far],
                        [0.20f, far],
                    ],
                    Sink = 0.025f,
                    Bars = 3,
                    BarFinish = Finish.Carbon,
                    BarWidth = 0.016f,
                }
            );
        }
        CarPieces.AddBothSides(builder, skin, _ => true);
        if (version != 1)
            return;
        // A hood scoop that opens forward.
        var (z, size) = (rear + length * 0.42f, new Vector3(0.46f, 0.075f, MathF.Min(0.62f, length * 0.6f)));
        if (
            skin.Hit(new(0.05f, 3f, z), -Vector3.UnitY) is not { } on
            || skin.Hit(new(0.05f, 3f, z + size.Z / 2), -Vector3.UnitY) is not { } ahead
        )
            return;
        var slope = MathF.Atan2(on.Position.Y - ahead.Position.Y, size.Z / 2);
        builder.Place = Matrix4x4.CreateRotationX(slope) * Matrix4x4.CreateTranslation(0, on.Position.Y, z);
        builder.Slot(nameof(Finish.Paint)).TaperedBox(new(0, size.Y * 0.3f, 0), size, new(0.82f, 0.60f), size.Z * 0.16f);
        builder.Slot(nameof(Finish.Gap));
        var (mouth, half) = (size.Z * 0.472f, size.X * 0.40f);
        builder.Face(
            new(half, size.Y * 0.12f, mouth + 0.005f),
            new(half * 0.92f, size.Y * 0.66f, mouth - 0.008f),
            new(-half * 0.92f, size.Y * 0.66f, mouth - 0.008f),
            new(-half, size.Y * 0.12f, mouth + 0.005f)
        );
        builder.Place = Matrix4x4.Identity;
    }

    static void Canards(MeshBuilder builder, CarSkins skins)
    {
        var shape = skins.Shape;
        var z = shape.Data.FrontEnd - shape.Data.Nose.Length * 0.72f;
        builder.Slot(nameof(Finish.Carbon));
        foreach (var up in new[] { 0.14f, 0.25f })
        {
            var y = shape.Floor(z) + up;
            if (skins.Body.Hit(new(2f, y, z), -Vector3.UnitX) is not { } at)
                continue;
            foreach (var side in new[] { -1f, 1f })
            {
                builder.Place = Matrix4x4.CreateRotationX(0.25f) * Matrix4x4.CreateTranslation(side * (at.Position.X + 0.015f), y, z);
                builder.Box(default, new(0.075f, 0.008f, 0.17f));
            }
        }
        builder.Place = Matrix4x4.Identity;
    }

    static void Diffuser(MeshBuilder builder, CarSkins skins, int version)
    {
        var shape = skins.Shape;
        var end = shape.Data.RearEnd + shape.Data.Levels.Tail[0];
        var (fins, height) = version == 1 ? (3, 0.09f) : (5, 0.13f);
        builder.Slot(nameof(Finish.Carbon));
        for (var i = 0; i < fins; i++)
        {
            var x = (i - (fins - 1) / 2f) * 0.20f;
            var low = shape.FloorAt(new(x, 0f, end)) - height * 0.25f;
            builder.TaperedBox(new(x, low, end + 0.12f), new(0.012f, height, 0.34f), new(1f, 1f), 0f);
        }
    }
}
