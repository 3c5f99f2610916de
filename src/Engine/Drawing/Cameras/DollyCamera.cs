using System.Numerics;

namespace ZarnEngine;

/// <summary>Moves along a Catmull-Rom spline through its points.</summary>
public sealed class DollyCamera : VirtualCamera
{
    /// <summary>Number of samples between two control points, for measuring the spline.</summary>
    const int StepsPerPart = 12;

    /// <summary>Control points, in the parent's local space.</summary>
    [Authored]
    public Vector3[] Points { get; set; } = [];

    /// <summary>Position along the spline, from 0 at the first point to 1 at the last. Proportional to the distance traveled.</summary>
    public float Position { get; set; }

    /// <summary>Distance from the first point to the end of each sample, in meters.</summary>
    [Runtime]
    float[] lengths = [];

    /// <summary>The points that <see cref="lengths"/> were measured for.</summary>
    [Runtime]
    Vector3[]? measured;

    protected override void Move()
    {
        if (Points.Length > 0)
        {
            var point = PointAt(Math.Clamp(Position, 0f, 1f));
            Transform.LocalPosition = Vector3.Lerp(Transform.LocalPosition, point, SmoothingFactor(MoveDamping));
        }
        TurnToSeen();
    }

    Vector3 PointAt(float share)
    {
        if (Points.Length == 1)
            return Points[0];
        if (!ReferenceEquals(measured, Points))
            Measure();
        var distance = share * lengths[^1];
        var step = Array.BinarySearch(lengths, distance);
        if (step < 0)
            step = Math.Min(~step, lengths.Length - 1);
        var begin = step == 0 ? 0f : lengths[step - 1];
        var length = lengths[step] - begin;
        return OnLine((step + (length > 0f ? (distance - begin) / length : 0f)) / StepsPerPart);
    }

    void Measure()
    {
        measured = Points;
        lengths = new float[(Points.Length - 1) * StepsPerPart];
        var (length, last) = (0f, Points[0]);
        for (var i = 0; i < lengths.Length; i++)
        {
            var next = OnLine((i + 1f) / StepsPerPart);
            lengths[i] = length += Vector3.Distance(last, next);
            last = next;
        }
    }

    /// <param name="at">Position in control points: 2.5 is halfway from the third to the fourth.</param>
    Vector3 OnLine(float at)
    {
        var part = Math.Min((int)at, Points.Length - 2);
        Vector3 from = Points[part];
        Vector3 to = Points[part + 1];
        Vector3 before = part > 0 ? Points[part - 1] : from;
        Vector3 after = part + 2 < Points.Length ? Points[part + 2] : to;
        var t = at - part;
        return 0.5f
            * (
                2f * from
                + (to - before) * t
                + (2f * before - 5f * from + 4f * to - after) * (t * t)
                + (3f * from - before - 3f * to + after) * (t * t * t)
            );
    }
}
