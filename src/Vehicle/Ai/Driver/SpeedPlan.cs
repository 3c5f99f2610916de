namespace Rigwork.AI;

/// <summary>
/// How fast each point of a path can be taken: what the tyres hold in its bend, and no more than the brakes can take away
/// before the bends behind it.
/// </summary>
sealed class SpeedPlan
{
    /// <summary>Points over which a bend is measured, to each side: a path's small waves are none.</summary>
    const int BendReach = 3;

    /// <summary>m/s, on a straight.</summary>
    const float Fastest = 120f;

    /// <summary>What any tyre holds on dry asphalt, as a share of the car's weight.</summary>
    const float SideGrip = 0.9f,
        BrakeGrip = 0.7f;

    /// <summary>Share of gravity, on the steepest slope.</summary>
    const float LeastSlowing = 0.1f;

    /// <summary>m/s, for each point: what its bend bears, and what the way behind it leaves of that.</summary>
    float[] bends = [],
        speeds = [];

    public int Count { get; private set; }

    /// <summary>m/s.</summary>
    public float this[int index] => speeds[index];

    /// <param name="way">1 along the path, −1 against it.</param>
    /// <param name="braking">Share of the brakes that he trusts.</param>
    public void Make(VehicleAIPath path, int way, float gravity, float braking)
    {
        var points = path.SpacedPoints;
        Count = points.Length;
        if (speeds.Length < Count)
            (bends, speeds) = (new float[Count], new float[Count]);
        for (var i = 0; i < Count; i++)
            speeds[i] = bends[i] = InBend(path, i, gravity);

        // Twice round a closed path, as its end leads into its start.
        for (var left = path.LoopedPath ? 2 * Count : Count - 1; left > 0; left--)
        {
            var here = VehicleAIPath.LoopIndex(way * left - (way > 0 ? 1 : 0), Count);
            var next = VehicleAIPath.LoopIndex(here + way, Count);
            // What holds a tyre in the bend is missing on the brakes.
            var used = speeds[next] / bends[here];
            var spare = MathF.Sqrt(MathF.Max(1f - used * used * used * used, 0f));
            // Downhill the car pushes on.
            var (from, to) = (points[here].Curve.position, points[next].Curve.position);
            var uphill = (to.Y - from.Y) / MathF.Max(Vector3.Distance(from, to), 0.1f);
            var slowing = MathF.Max(spare * braking * BrakeGrip * path.GroundGrips[here] + uphill, LeastSlowing) * gravity;
            speeds[here] = MathF.Min(speeds[here], MathF.Sqrt(speeds[next] * speeds[next] + 2f * slowing * path.SpacedPointsSpacing));
        }
    }

    /// <summary>A lean towards the inside helps, a crest takes load off the tyres.</summary>
    static float InBend(VehicleAIPath path, int index, float gravity)
    {
        var (before, here, after) = (Place(index - BendReach), Place(index), Place(index + BendReach));
        Vector3 arriving = here - before,
            leaving = after - here;
        var (lengthBefore, lengthAfter) = (Flat(arriving), Flat(leaving));
        if (lengthBefore < 0.1f || lengthAfter < 0.1f)
            return Fastest;
        var length = (lengthBefore + lengthAfter) / 2f;
        var bend =
            MathF.Asin(Math.Clamp((arriving.Z * leaving.X - arriving.X * leaving.Z) / (lengthBefore * lengthAfter), -1f, 1f)) / length;
        var rise = (leaving.Y / lengthAfter - arriving.Y / lengthBefore) / length;

        var point = path.GetSpacedPoint(index).Curve;
        var grip = SideGrip * path.GroundGrips[index];
        // Its right points to the left.
        var lean = -MathF.Sign(bend) * Vector3.Dot(point.up, Vector3.Normalize(point.right with { Y = 0f }));
        var held = MathF.Abs(bend) - grip * rise;
        return held <= 0f ? Fastest : MathF.Min(MathF.Sqrt(MathF.Max(grip + lean, 0.1f) * gravity / held), Fastest);

        Vector3 Place(int i) => path.GetSpacedPoint(path.LoopedPath ? i : Math.Clamp(i, 0, path.SpacedPointsCount - 1)).Curve.position;
        static float Flat(Vector3 way) => MathF.Sqrt(way.X * way.X + way.Z * way.Z);
    }
}
