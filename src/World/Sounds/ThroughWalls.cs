using System.Numerics;

namespace ZarnWorld;

/// <summary>Muffles the audio source of its object for each wall between it and the listener.</summary>
public sealed class ThroughWalls : Component
{
    const float Open = 20000f;
    const float FirstWall = 900f;
    const float LaterWalls = 0.55f;
    const int MostWalls = 4;

    /// <summary>Seconds between two searches for walls.</summary>
    const float LookSeconds = 0.2f;

    /// <summary>Seconds in which the filter covers half of the way to its target.</summary>
    const float Halving = 0.08f;

    /// <summary>Distance behind a hit, in meters, at which the ray continues.</summary>
    const float Behind = 0.4f;

    [Runtime]
    LowPassFilter filter = null!;

    [Runtime]
    float wait;

    [Runtime]
    float wanted = Open;

    protected override void OnCreated() => filter = SceneObject.GetOrAddComponent<LowPassFilter>();

    protected override void OnFrame()
    {
        wait -= Time.Delta;
        if (wait <= 0f && Game.Current.Sound.Listener is { } ears)
        {
            wait = LookSeconds;
            var walls = CountWalls(Transform.Position, ears.Transform.Position);
            wanted = walls == 0 ? Open : FirstWall * MathF.Pow(LaterWalls, walls - 1);
        }
        // Hearing is logarithmic, so interpolate in octaves.
        var share = 1f - MathF.Pow(0.5f, Time.Delta / Halving);
        filter.Cutoff *= MathF.Pow(wanted / filter.Cutoff, share);
    }

    static int CountWalls(Vector3 from, Vector3 to)
    {
        var way = to - from;
        var left = way.Length();
        if (left < 0.1f)
            return 0;
        way /= left;
        var walls = 0;
        for (; walls < MostWalls && left > 0f && Physics.Raycast(from, way, out var hit, left, 1 << Layers.Default); walls++)
        {
            from += way * (hit.Distance + Behind);
            left -= hit.Distance + Behind;
        }
        return walls;
    }
}
