using System.Numerics;
using Rigwork.AI;

namespace ZarnTrials;

/// <summary>
/// A police car chases a race car around the proving ground, while a second police car first has to get out of a dead end.
/// </summary>
public static class PoliceScene
{
    public static readonly SceneDefinition Definition = new("police", Build);

    static readonly Vector3 DeadEnd = new(150f, 0.1f, -60f);

    static void Build()
    {
        TimeOfDay.Noon.Apply(new SceneObject("Sun").AddComponent<Light>());
        var road = RaceRoad.All.First();
        road.Build();
        var fugitive = RivalsTrial.Place(road.Line, DriverPaths.Build(road.Line).Racing, [CarDesigns.Find("car33")!])[0].Car;
        var behind = road.Line.AtDistance(road.Line.Length - 30f);
        var chaser = PoliceCar.Build(behind.At(0f, 0.2f), Rotations.Look(behind.Forward), fugitive.Transform);

        Wall(DeadEnd + new Vector3(0f, 1f, 7f), new(9f, 2.2f, 0.5f));
        Wall(DeadEnd + new Vector3(-4.5f, 1f, 2f), new(0.5f, 2.2f, 10f));
        Wall(DeadEnd + new Vector3(4.5f, 1f, 2f), new(0.5f, 2.2f, 10f));
        var trapped = PoliceCar.Build(DeadEnd, Quaternion.Identity, fugitive.Transform);

        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        // drawn over the picture of VehicleFollower's camera
        camera.AddComponent<Camera>(c => (c.FieldOfView, c.Far, c.Depth) = (60f, 2500f, 1f));
        camera.AddComponent<AudioListener>();
        camera.AddComponent<ChaseCamera>(c => c.Target = chaser.Transform);
        Game.Current.NamedValues.Offer("distance", chaser, () => Between(chaser));
        Game.Current.NamedValues.Offer("metresFromDeadEnd", trapped, () => Vector3.Distance(trapped.Transform.Position, DeadEnd));
        Readout.Add(() => $"{Between(chaser):0} m behind");

        float Between(SimpleAICar car) => Vector3.Distance(car.Transform.Position, fugitive.Transform.Position);
    }

    static void Wall(Vector3 center, Vector3 size)
    {
        var wall = new SceneObject("Wall");
        wall.Transform.Position = center;
        wall.AddComponent<MeshRenderer>(r =>
            (r.Mesh, r.SharedMaterial) = (
                new Solids().Box(default, size).Build("Wall"),
                new Material("Wall") { Color = new(0.7f, 0.68f, 0.62f) }
            )
        );
        wall.AddComponent<BoxCollider>(c => c.Size = size);
    }
}
