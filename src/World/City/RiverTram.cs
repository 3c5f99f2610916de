using System.Numerics;

namespace ZarnWorld;

/// <summary>The trams above the river. They all depart together and stop together.</summary>
public sealed class RiverTram : Component
{
    const int Trams = 4;
    const int Cars = 3;
    const float RideSeconds = 38f;
    const float StopSeconds = 9f;

    /// <summary>Distance between the centers of two cars, in meters.</summary>
    const float CarLength = 9.4f;

    /// <summary>Distance between the two bogies of a car, in meters.</summary>
    const float BogiesApart = 6f;

    static readonly Color Cream = new(0.93f, 0.89f, 0.78f);
    static readonly Color Green = new(0.14f, 0.42f, 0.38f);
    static readonly Color Dark = new(0.2f, 0.21f, 0.23f);

    [Authored]
    public Transform[] Running = [];

    /// <summary>Seconds since the current round began.</summary>
    [Runtime]
    float seconds;

    public static void Build(Transform parent)
    {
        TramTrack.Build(parent);
        var car = MakeCar();
        var line = new SceneObject("Trams", parent);
        var running = new Transform[Trams * Cars];
        for (var i = 0; i < running.Length; i++)
        {
            running[i] = new SceneObject("Tram", line.Transform).Transform;
            running[i]
                .SceneObject.AddComponent<MeshRenderer>(r =>
                {
                    r.Mesh = car.Mesh;
                    r.SharedMaterials = car.Materials;
                    r.DetailOf = running[i];
                    r.MaxDistance = 700f;
                });
        }
        line.AddComponent<RiverTram>(t => t.Running = running);
    }

    protected override void OnFrame()
    {
        const float each = RideSeconds + StopSeconds;
        seconds = (seconds + Time.Delta) % (each * TramLine.Stops);
        var stop = (int)(seconds / each);
        var ride = Math.Clamp((seconds - stop * each - StopSeconds) / RideSeconds, 0f, 1f);
        var head = TramLine.StopAt(stop) + ride * ride * (3f - 2f * ride) / TramLine.Stops;
        var meter = 1f / TramLine.Length;
        for (var i = 0; i < Running.Length; i++)
        {
            // The middle car stands at the stop.
            var at = head + i / Cars / (float)Trams + (Cars / 2 - i % Cars) * CarLength * meter;
            var (front, back) = (TramLine.At(at + BogiesApart / 2f * meter), TramLine.At(at - BogiesApart / 2f * meter));
            Running[i].SetPositionAndRotation((front + back) / 2f, Rotations.Look(front - back));
        }
    }

    /// <summary>The car sits astride its rail.</summary>
    static SceneryModel MakeCar()
    {
        const float length = CarLength - 0.5f;
        const float width = 2.7f;
        var builder = new MeshBuilder("Paint") { Color = Dark };
        foreach (var x in (float[])[-0.95f, 0.95f])
            builder.Box(new(x, 0.2f, 0f), new(0.5f, 1.3f, length - 1f));
        builder.Color = Green;
        builder.Box(new(0f, 1.3f, 0f), new(width, 1f, length));
        builder.Color = Cream;
        builder.TaperedBox(new(0f, 3.35f, 0f), new(width, 0.5f, length), new(0.85f, 0.96f));
        foreach (var x in (float[])[-1.3f, 1.3f])
        foreach (var z in (float[])[-4.3f, -1.5f, 1.5f, 4.3f])
            builder.Box(new(x, 2.45f, z), new(0.12f, 1.3f, 0.25f));
        builder.Slot("Windows").Color = Color.White;
        builder.Walls(new(-1.28f, 1.8f, -length / 2f + 0.05f), new(1.28f, 3.1f, length / 2f - 0.05f));
        return SceneryModel.From("Tram", builder);
    }
}
