using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Parked cars: the real models without the parts that move or open. Their paint never changes and their lamps never light up, so the
/// colors are stored in the vertices, and each car takes only two draw calls.
/// </summary>
public static class ParkedCars
{
    /// <summary>Distance, in meters, within which panels and rims are drawn.</summary>
    const float DetailDistance = 14f;

    /// <summary>Distance, in meters, within which a plain body is drawn. Farther away, an even simpler one replaces it.</summary>
    const float PlainBodyDistance = 40f;

    /// <summary>Distance, in meters, beyond which the car isn't drawn.</summary>
    const float MaxDistance = 240f;

    static readonly string[] Ids = ["car2", "car12", "car14", "car17", "car30", "car33", "car37", "car38"];
    static readonly Material Glossy =
            new("Parked paint")
            {
                Kind = SurfaceKind.Paint,
                Metallic = 0.2f,
                Smoothness = 0.88f,
            },
        Matte = new("Parked trim") { Smoothness = 0.45f };
    static readonly Lazy<SceneryModel[]> models = new(() => [.. Ids.Select(Make)]);

    public static SceneryModel[] Models => models.Value;

    /// <summary>
    /// Returns the next model in place of the player's own. Otherwise, the player could take a parked car for theirs and try to get in.
    /// </summary>
    public static SceneryModel InsteadOf(SceneryModel model, string playersCar) =>
        model.Name == playersCar ? Models[(Array.IndexOf(Ids, playersCar) + 1) % Models.Length] : model;

    /// <summary>Lights all parked cars as the lamps above them would.</summary>
    /// <param name="tint">Multiplies their colors.</param>
    /// <param name="shine">Lamplight that the clear coat reflects. Without it, dark paint would stay black.</param>
    internal static void Light(Color tint, Color shine)
    {
        Glossy.Color = tint;
        Matte.Color = tint;
        Glossy.Emission = shine;
    }

    static SceneryModel Make(string carId)
    {
        var plain = Make(carId, CarPieces.Far) with
        {
            DetailDistance = PlainBodyDistance,
            SimplifiedModel = Make(carId, CarPieces.Distant),
        };
        return Make(carId, CarPieces.Middle) with
        {
            Solid = plain.Mesh.Bounds,
            DetailDistance = DetailDistance,
            SimplifiedModel = plain,
            MaxDistance = MaxDistance,
        };
    }

    static SceneryModel Make(string carId, string piece)
    {
        var materials = new CarMaterials(carId, CarModels.Data(carId));
        var builder = new MeshBuilder(Glossy.Name).Slot(Matte.Name);
        Add(builder, CarModels.Level(carId, piece), materials);
        if (piece == CarPieces.Middle)
            AddWheels(builder, new(CarModels.Data(carId)), materials);
        return new(carId, builder.Build(carId).Mesh, [Glossy, Matte]);
    }

    /// <summary>Adds wheels. The detailed car model has none, because a driven car has separate ones that rotate.</summary>
    static void AddWheels(MeshBuilder builder, CarShape shape, CarMaterials materials)
    {
        var (wheels, rim) = (shape.Data.Wheels, shape.Data.Wheels.Rim * WheelMeshes.Inch / 2f);
        foreach (var (at, width) in ((Vector3, float)[])[(shape.FrontWheel, wheels.Width), (shape.RearWheel, shape.RearWheelWidth)])
        foreach (var side in (float[])[-1f, 1f])
        {
            builder.Place =
                (side > 0f ? Matrix4x4.CreateRotationY(MathF.PI) : Matrix4x4.Identity)
                * Matrix4x4.CreateTranslation(at with { X = side * at.X });
            Add(builder, WheelShop.Plain(wheels.Radius, width, rim), materials);
            Add(builder, WheelShop.Face(shape.Data.RimFace, width, rim, isPlain: true), materials);
        }
        builder.Place = Matrix4x4.Identity;
    }

    static void Add(MeshBuilder builder, CarPiece piece, CarMaterials materials)
    {
        var (mesh, slots) = piece;
        foreach (var (part, slot) in slots.Index())
        {
            var material = materials[slot];
            builder.Slot(material.Kind == SurfaceKind.Paint ? Glossy.Name : Matte.Name);
            var triangles = mesh.Submeshes[part];
            for (var i = 0; i < triangles.Length; i += 3)
                builder.Triangle(Corner(triangles[i]), Corner(triangles[i + 1]), Corner(triangles[i + 2]));

            int Corner(int index)
            {
                var vertexColor = mesh.Colors.Length > 0 ? mesh.Colors[index] : Color.White;
                builder.Color = new(vertexColor.R * material.Color.R, vertexColor.G * material.Color.G, vertexColor.B * material.Color.B);
                return builder.Vertex(mesh.Vertices[index], mesh.Normals[index]);
            }
        }
    }
}
