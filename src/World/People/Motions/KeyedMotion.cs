using System.Numerics;

namespace ZarnWorld;

/// <summary>Passes once through a few key poses without stopping.</summary>
sealed class KeyedMotion : Motion
{
    readonly float seconds;
    readonly Stance[] stances;
    readonly float[] times;

    /// <param name="seconds">Duration of the whole motion.</param>
    /// <param name="keys">Key poses, each with its time as a share of the duration, in ascending order.</param>
    public KeyedMotion(float seconds, params (float At, Stance Stance)[] keys)
    {
        this.seconds = seconds;
        stances = [.. keys.Select(static k => k.Stance)];
        times = [.. keys.Select(static k => k.At)];
    }

    /// <summary>Root motion: meters and degrees from where the body began, each with its time as a share of the duration.</summary>
    public (float At, Vector3 Place, float Turn)[] Path { get; init; } = [];

    public KeyedMotion Mirrored() =>
        new(seconds, [.. stances.Select((s, i) => (times[i], s.Mirrored()))])
        {
            Path = [.. Path.Select(static p => (p.At, p.Place with { X = -p.Place.X }, -p.Turn))],
        };

    public override float SecondsOf(Animator animator) => seconds;

    public override void Pose(Pose pose, float share, double seconds, Animator animator)
    {
        Face.Animate(pose, seconds);
        FloatBlend.Spline(stances, times, share).ApplyTo(pose);
    }

    public override RootStep StepOf(Animator animator, float from, float to)
    {
        if (Path.Length == 0)
            return default;
        var (start, end) = (On(from), On(to));
        return new(Vector3.Transform(end.Place - start.Place, Rotations.FromEuler(0f, -start.Turn, 0f)), end.Turn - start.Turn);
    }

    RootStep On(float share)
    {
        var next = 1;
        while (next < Path.Length - 1 && Path[next].At < share)
            next++;
        var (before, after) = (Path[next - 1], Path[next]);
        var progress = Distance.Ease(share, before.At, after.At);
        return new(Vector3.Lerp(before.Place, after.Place, progress), before.Turn + (after.Turn - before.Turn) * progress);
    }
}
