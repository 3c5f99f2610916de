using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Builds the simplified meshes of a car: one for each level of detail, and one that casts the shadow. They use the body's material slots,
/// so they show its paint and its lit lamps.
/// </summary>
static class CarLevels
{
    static readonly (string Name, DetailLevel Detail)[] all =
    [
        (CarPieces.Middle, DetailLevel.Middle),
        (CarPieces.Far, DetailLevel.Far),
        (CarPieces.Distant, DetailLevel.Distant),
        (CarPieces.Shadow, DetailLevel.Shadow),
    ];

    /// <summary>Adds the simplified meshes to the car's pieces.</summary>
    public static void Build(Dictionary<string, CarPiece> pieces, CarSkins skins)
    {
        var levels = new SkinLevels(skins);
        foreach (var (name, detail) in all)
            pieces[name] = CarPiece.Make(name, builder => Build(builder, skins, levels[detail], detail), isFar: true);
    }

    static void Build(MeshBuilder builder, CarSkins near, Skin skin, DetailLevel detail)
    {
        var (shape, data) = (near.Shape, near.Shape.Data);
        builder.TexturePoint = default(Vector2);
        CarPieces.AddBothSides(builder, skin, t => t.Panel == 0);
        AddDetails(builder, near, detail);
        if (detail is DetailLevel.Far or DetailLevel.Distant)
            AddWheels(builder, shape, detail);
        builder.TexturePoint = LevelMeshes.MarkOf(CarPart.Hood);
        CarPieces.AddBothSides(builder, skin, t => t.Panel == (byte)Panel.Hood);
        builder.TexturePoint = LevelMeshes.MarkOf(CarPart.RearWing);
        if (data.Wing > 0)
            RearWings.Build(builder, near, data.Wing, pieces: detail == DetailLevel.Middle ? 4 : 2);
    }

    /// <summary>Adds what is mounted on the body or hangs below it.</summary>
    static void AddDetails(MeshBuilder builder, CarSkins near, DetailLevel detail)
    {
        var (shape, data) = (near.Shape, near.Shape.Data);
        if (detail != DetailLevel.Shadow)
            BodyDetails.WheelWells(builder, shape, steps: 5);
        foreach (var extra in data.Extras)
            if (
                detail == DetailLevel.Middle
                || extra is Extra.TruckFrame or Extra.SpareWheel or Extra.SoftTop or Extra.PoliceLights or Extra.LightBar
            )
                BodyExtras.Build(builder, near, extra, isPlain: true);
        if (detail == DetailLevel.Distant)
            return;
        foreach (var side in new[] { -1f, 1f })
            BodyDetails.Mirror(builder, shape, side, isPlain: true);
        if (detail != DetailLevel.Middle)
            return;
        BodyDetails.Plates(builder, near.Body, shape, isPlain: true);
        BodyDetails.Badges(builder, near.Body, shape, corners: 5);
        BodyDetails.Exhaust(builder, near.Body, shape, isPlain: true);
        if (data.Cabin is { IsOpen: true } open)
            new CarInterior(shape, open).BuildSeats(builder);
    }

    /// <summary>Adds wheels that don't turn, which isn't noticeable at this distance.</summary>
    static void AddWheels(MeshBuilder builder, CarShape shape, DetailLevel detail)
    {
        var wheels = shape.Data.Wheels;
        foreach (var (at, width) in new[] { (shape.FrontWheel, wheels.Width), (shape.RearWheel, shape.RearWheelWidth) })
        foreach (var side in new[] { -1f, 1f })
        {
            builder.Place =
                (side > 0f ? Matrix4x4.CreateRotationY(MathF.PI) : Matrix4x4.Identity)
                * Matrix4x4.CreateTranslation(at with { X = side * at.X });
            WheelMeshes.Plain(builder, wheels.Radius, width, wheels.Rim * WheelMeshes.Inch / 2, detail);
        }
        builder.Place = Matrix4x4.Identity;
    }
}
