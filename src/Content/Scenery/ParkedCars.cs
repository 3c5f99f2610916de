using System.Numerics;
using ZarnEngine;

namespace ZarnContent;

/// <summary>Cars that only stand about: the simple form of the real ones, as one mesh.</summary>
static class ParkedCars
{
    static readonly string[] Ids = ["car2", "car12", "car14", "car17", "car30", "car33", "car37", "car38"];
    static readonly Lazy<SceneryModel[]> models = new(() => [.. Ids.Select(Make)]);

    public static SceneryModel[] Models => models.Value;

    static SceneryModel Make(string carId)
    {
        var car = Game.Current.Scenes.MakeTemplate($"Parked {carId}", template => CarModels.BuildInto(template, carId));
        var builder = new MeshBuilder();
        var materials = new Dictionary<string, Material>();
        foreach (var renderer in car.GetComponentsInChildren<MeshRenderer>(true))
        {
            // What a car shows from afar.
            if (renderer.SeenFrom == 0f || renderer.Mesh is not { } mesh) continue;
            builder.Place = renderer.Transform.LocalToWorld;
            for (var part = 0; part < mesh.Submeshes.Length; part++)
            {
                var material = renderer.SharedMaterials[part]!;
                materials[material.Name] = material;
                builder.Slot(material.Name);
                Copy(mesh, mesh.Submeshes[part], builder);
            }
        }
        var (made, slots) = builder.Build(carId);
        EngineObject.Destroy(car);
        return new(carId, made, [.. slots.Select(s => materials[s])]) { Solid = made.Bounds, SeenTo = 240f };
    }

    static void Copy(Mesh mesh, int[] triangles, MeshBuilder builder)
    {
        for (var i = 0; i < triangles.Length; i += 3) builder.Triangle(Corner(triangles[i]), Corner(triangles[i + 1]), Corner(triangles[i + 2]));

        int Corner(int index)
        {
            builder.Color = mesh.Colors.Length > 0 ? mesh.Colors[index] : Color.White;
            return builder.Vertex(mesh.Vertices[index], mesh.Normals[index], mesh.TexturePoints[index]);
        }
    }
}
