using System.Numerics;

namespace ZarnWorld;

/// <summary>Muffles the audio source of its object for each wall between it and the listener.</summary>
public sealed class ThroughWalls : Component
{
    const float OpenCutoff = 20000f;
    const float FirstWall = 900f;
    const float LaterWalls = 0.55f;
    const int MaxWalls = 4;

    /// <summary>Seconds between two searches for walls.</summary>
    const float CheckSeconds = 0.2f;

    /// <summary>Time in which the filter covers half the distance to its target, in seconds.</summary>
    const float HalfLifeSeconds = 0.08f;

    /// <summary>Distance behind a hit, in meters, at which the ray continues.</summary>
    const float RestartDistance = 0.4f;

    [Runtime]
    LowPassFilter filter = null!;

    [Runtime]
    float wait;

    [Runtime]
    float wanted = OpenCutoff;

    protected override void OnCreated() => filter = SceneObject.GetOrAddComponent<LowPassFilter>();

    protected override void OnFrame()
    {
        wait -= Time.Delta;
        if (wait <= 0f && Game.Current.Sound.Listener is { } ears)
        {
            wait = CheckSeconds;
            var walls = CountWalls(Transform.Position, ears.Transform.Position);
            wanted = walls == 0 ? OpenCutoff : FirstWall * MathF.Pow(LaterWalls, walls - 1);
        }
        // Hearing is logarithmic, so interpolate in octaves.
        var share = 1f - MathF.Pow(0.5f, Time.Delta / HalfLifeSeconds);
        filter.Cutoff *= MathF.Pow(wanted / filter.Cutoff, share);
    }

    static int CountWalls(Vector3 from, Vector3 to)
    {
        var direction = to - from;
        var remaining = direction.Length();
        if (remaining < 0.1f)
            return 0;
        direction /= remaining;
        var walls = 0;
        for (; walls < MaxWalls && remaining > 0f && Physics.Raycast(from, direction, out var hit, remaining, 1 << Layers.Default); walls++)
        {
            from += direction * (hit.Distance + RestartDistance);
            remaining -= hit.Distance + RestartDistance;
        }
        return walls;
    }
}
