/*
 * Builds a strip from a row of points, with one quad between each point and the next. `Add` walks
 * the row and asks `SideAt` for the sideways direction at each point. Neighboring quads share that
 * direction and the width, so their edges meet without cracks.
 */
using System.Numerics;

namespace ZarnEngine;

/// <summary>Turns a row of points into a strip of quads.</summary>
static class Ribbon
{
    /// <param name="flat">Normal of the strip's surface. If it's null, the strip faces the eye.</param>
    public static void Add(QuadStream quads, ReadOnlySpan<RibbonPoint> points, bool isClosed, Vector3? flat)
    {
        if (points.Length < 2)
            return;
        // Four points give three quads, or four if the last one leads back to the first.
        var segments = isClosed ? points.Length : points.Length - 1;
        var side = SideAt(0, points, isClosed, flat, quads.Eye);
        for (var i = 0; i < segments; i++)
        {
            ref readonly var from = ref points[i];
            var next = (i + 1) % points.Length;
            ref readonly var to = ref points[next];
            var nextSide = SideAt(next, points, isClosed, flat, quads.Eye);
            var (a, b) = (side * (from.Width * 0.5f), nextSide * (to.Width * 0.5f));
            quads.Add(from.Position - a, from.Position + a, to.Position + b, to.Position - b, from.Color, to.Color);
            side = nextSide;
        }
    }

    static Vector3 SideAt(int index, ReadOnlySpan<RibbonPoint> points, bool isClosed, Vector3? flat, Vector3 eye)
    {
        int before;
        if (index > 0)
            before = index - 1;
        else
            before = isClosed ? points.Length - 1 : 0;
        int after;
        if (index < points.Length - 1)
            after = index + 1;
        else
            after = isClosed ? 0 : index;
        // At the ends of an open strip, the point itself stands in for the missing neighbor. If
        // the strip runs straight toward the eye, the cross product vanishes, and a zero side
        // narrows the strip to nothing there instead of dividing by zero.
        var side = Vector3.Cross(points[after].Position - points[before].Position, flat ?? eye - points[index].Position);
        var length = side.Length();
        return length > 1e-6f ? side / length : Vector3.Zero;
    }
}

readonly record struct RibbonPoint(Vector3 Position, float Width, Color Color);
