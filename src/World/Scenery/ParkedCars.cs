namespace ZarnWorld;

/// <summary>
/// Cars that only stand about: the real ones as they look from afar. Nobody paints them and no lamp lights, so their
/// colours lie in the corners, and each is two draws.
/// </summary>
public static class ParkedCars
{
    /// <summary>Nearer than this, metres, they are made as finely as other cars from afar.</summary>
    const float DistantFrom = 90f, SeenTo = 240f;

    static readonly string[] Ids = ["car2", "car12", "car14", "car17", "car30", "car33", "car37", "car38"];
    static readonly Material Glossy = new("Parked paint") { Kind = SurfaceKind.Paint, Metallic = 0.2f, Smoothness = 0.88f },
        Matt = new("Parked trim") { Smoothness = 0.45f };
    static readonly Lazy<SceneryModel[]> models = new(() => [.. Ids.Select(Make)]);

    public static SceneryModel[] Models => models.Value;

    static SceneryModel Make(string carId)
    {
        var near = Make(carId, CarPieces.Far);
        return near with { Solid = near.Mesh.Bounds, NearTo = DistantFrom, SeenTo = SeenTo, FromAfar = Make(carId, CarPieces.Distant) };
    }

    static SceneryModel Make(string carId, string piece)
    {
        var (mesh, materials) = CarModels.Level(carId, piece);
        var builder = new MeshBuilder(Glossy.Name).Slot(Matt.Name);
        for (var part = 0; part < materials.Length; part++)
        {
            builder.Slot(materials[part].Kind == SurfaceKind.Paint ? Glossy.Name : Matt.Name);
            var triangles = mesh.Submeshes[part];
            for (var i = 0; i < triangles.Length; i += 3)
                builder.Triangle(Corner(triangles[i], part), Corner(triangles[i + 1], part), Corner(triangles[i + 2], part));
        }
        return new(carId, builder.Build(carId).Mesh, [Glossy, Matt]);

        int Corner(int index, int part)
        {
            var (own, tint) = (mesh.Colors[index], materials[part].Color);
            builder.Color = new(own.R * tint.R, own.G * tint.G, own.B * tint.B);
            return builder.Vertex(mesh.Vertices[index], mesh.Normals[index]);
        }
    }
}
