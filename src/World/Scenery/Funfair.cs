using System.Numerics;

namespace ZarnWorld;

/// <summary>Landmarks that are visible from the whole course: a Ferris wheel and hot-air balloons.</summary>
public static class Funfair
{
    const float WheelRadius = 17f;
    const float HubAt = 20.5f;
    const int Cabins = 14;

    static readonly Color Steel = new(0.82f, 0.83f, 0.85f);
    static readonly Color[] Paints =
    [
        new(0.85f, 0.3f, 0.12f),
        new(0.95f, 0.74f, 0.15f),
        new(0.14f, 0.5f, 0.34f),
        new(0.12f, 0.42f, 0.66f),
        new(0.62f, 0.14f, 0.3f),
    ];

    static readonly Lazy<SceneryModel> stand = new(MakeStand);
    static readonly Lazy<SceneryModel> wheel = new(MakeWheel);
    static readonly Lazy<SceneryModel[]> balloons = new(() => [.. Enumerable.Range(0, 4).Select(MakeBalloon)]);

    /// <summary>Places a rotating Ferris wheel, 38 meters high, that faces −z.</summary>
    public static void PlaceBigWheel(Transform parent, Vector3 foot, float heading)
    {
        var placed = stand.Value.Place(parent, foot, heading);
        // A turntable rotates about its own vertical axis, so lay that axis flat.
        var axle = new SceneObject("Axle", placed.Transform).Transform;
        (axle.LocalPosition, axle.LocalRotation) = (new(0f, HubAt, 0f), Rotations.FromEuler(90f, 0f, 0f));
        axle.SceneObject.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterials) = (wheel.Value.Mesh, wheel.Value.Materials));
        axle.SceneObject.AddComponent<Turntable>(t => t.DegreesPerSecond = 5f);
    }

    /// <summary>Hot-air balloons, about 20 meters high. The bottom of the basket is the origin.</summary>
    public static SceneryModel[] Balloons => balloons.Value;

    static SceneryModel MakeStand()
    {
        var builder = new MeshBuilder("Paint") { Color = Steel };
        foreach (var z in (float[])[-2.6f, 2.6f])
        foreach (var x in (float[])[-8f, 8f])
            builder.Rod(new(x, -0.5f, z * 1.5f), new(0f, HubAt, z), 0.45f, 0.3f);
        builder.Rod(new(0f, HubAt, -3f), new(0f, HubAt, 3f), 0.5f, 0.5f);
        builder.Color = Paints[0];
        builder.Block(new(0f, 0.5f, 0f), new(15f, 1.4f, 7f));
        return SceneryModel.From("Big wheel", builder, new(new(0f, 4f, 0f), new(16f, 8f, 8f)));
    }

    /// <summary>Makes the wheel lying flat, with a vertical axis.</summary>
    static SceneryModel MakeWheel()
    {
        var builder = new MeshBuilder("Paint");
        for (var i = 0; i < Cabins; i++)
        {
            builder.Slot("Paint").Color = Steel;
            foreach (var y in (float[])[-1.7f, 1.7f])
            {
                builder.Rod(At(i, WheelRadius, y), At(i + 1, WheelRadius, y), 0.16f, 0.16f);
                builder.Rod(new(0f, y, 0f), At(i, WheelRadius, y), 0.12f, 0.09f);
            }
            builder.Color = Paints[i % Paints.Length];
            builder.Pod(At(i, WheelRadius + 0.6f, 0f), new(2.5f, 2.5f, 2.5f), segments: 7, rings: 4);
            builder.Slot("Lamp").Color = Color.White;
            foreach (var part in (float[])[0.35f, 0.65f, 1f])
                builder.Box(At(i, WheelRadius * part, -1.95f), new(0.5f, 0.3f, 0.5f));
        }
        return SceneryModel.From("Wheel", builder);

        static Vector3 At(int cabin, float radius, float y)
        {
            var (sin, cos) = MathF.SinCos(cabin * MathF.Tau / Cabins);
            return new(sin * radius, y, cos * radius);
        }
    }

    static SceneryModel MakeBalloon(int variant)
    {
        const int gores = 12;
        const int rings = 8;
        const float radius = 7.5f;
        const float middle = 13f;
        var builder = new MeshBuilder("Paint");
        for (var gore = 0; gore < gores; gore++)
        for (var ring = 0; ring < rings; ring++)
        {
            if (ring == 4 && variant % 2 == 0)
                builder.Color = new(0.92f, 0.9f, 0.85f);
            else
                builder.Color = Paints[(gore % 2 == 0 ? variant : variant + 1 + gore / 2 % 2) % Paints.Length];
            int Corner(int g, int r)
            {
                var part = r / (float)rings;
                // Round at the top, narrowing toward the mouth.
                var wide = MathF.Pow(MathF.Max(MathF.Sin(MathF.PI * MathF.Pow(0.06f + part * 0.94f, 0.72f)), 0.001f), 0.8f);
                var (sin, cos) = MathF.SinCos(g * MathF.Tau / gores);
                var up = middle + radius * 1.15f * (part * 2f - 1f);
                return builder.Vertex(new(sin * radius * wide, up, cos * radius * wide), Vector3.Normalize(new(sin, part * 2f - 1f, cos)));
            }
            builder.Quad(Corner(gore + 1, ring), Corner(gore + 1, ring + 1), Corner(gore, ring + 1), Corner(gore, ring));
        }
        builder.Color = new(0.45f, 0.3f, 0.18f);
        builder.Box(new(0f, 0.6f, 0f), new(1.6f, 1.2f, 1.6f));
        builder.Color = Steel * 0.5f;
        foreach (var x in (float[])[-0.7f, 0.7f])
        foreach (var z in (float[])[-0.7f, 0.7f])
            builder.Rod(new(x, 1.2f, z), new(x * 2.4f, 5f, z * 2.4f), 0.05f, 0.05f);
        return SceneryModel.From("Balloon", builder);
    }
}
