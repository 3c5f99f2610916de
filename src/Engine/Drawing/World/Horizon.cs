using System.Numerics;
using System.Runtime.InteropServices;

namespace ZarnEngine;

/// <summary>
/// Height of the houses around the viewer, by direction. In a street, only facades and sky are visible, so whatever is behind the houses
/// can be culled. Rebuilt for each frame.
/// </summary>
sealed class Horizon
{
    /// <summary>Sectors of a full circle; each is about three pixels wide.</summary>
    const int SectorCount = 2048;

    const float PerTurn = SectorCount / 4f;

    /// <summary>Houses farther away than this, in meters, hide too little to be worth it.</summary>
    const float Reach = 260f;

    /// <summary>
    /// Radii of the rings around the viewer, in meters. A house is stored in the first ring that contains all of it, and can only hide
    /// objects beyond that ring.
    /// </summary>
    static readonly float[] Rings = [15f, 25f, 35f, 50f, 70f, 95f, 130f, 180f, Reach];

    /// <summary>Unit vectors through the middle of each sector.</summary>
    static readonly Vector2[] Directions = [.. Enumerable.Range(0, SectorCount).Select(static i => DirectionOf((i + 0.5f) / PerTurn))];

    /// <summary>Steepest slope up to a roof, for each ring and sector.</summary>
    readonly float[][] slopes = Array.ConvertAll(Rings, static _ => new float[SectorCount]);

    Vector3 eye;

    /// <summary>True while no house is near enough to hide anything.</summary>
    public bool IsOpen { get; private set; } = true;

    public void Look(List<Occluders> rows, Vector3 from)
    {
        eye = from;
        IsOpen = true;
        foreach (var row in rows)
        {
            if (Vector2.Distance(row.Middle, new(eye.X, eye.Z)) > row.Radius + Reach)
                continue;
            if (IsOpen)
                Clear();
            IsOpen = false;
            foreach (ref readonly var wall in row.Walls.AsSpan())
                Add(wall);
        }
        for (var ring = 1; ring < Rings.Length && !IsOpen; ring++)
            TakeHigher(slopes[ring], slopes[ring - 1]);
    }

    void Clear()
    {
        foreach (var ring in slopes)
            Array.Clear(ring);
    }

    static void TakeHigher(Span<float> to, ReadOnlySpan<float> from)
    {
        var several = MemoryMarshal.Cast<float, Vector<float>>(to);
        var others = MemoryMarshal.Cast<float, Vector<float>>(from);
        for (var i = 0; i < several.Length; i++)
            several[i] = Vector.Max(several[i], others[i]);
    }

    void Add(in Wall wall)
    {
        const float minHeight = 0.3f; // meters above the eye
        var height = wall.Top - eye.Y;
        if (height < minHeight)
            return;
        var at = new Vector2(eye.X, eye.Z);
        var (a, b, c, d) = (wall.A - at, wall.B - at, wall.C - at, wall.D - at);
        var end = MathF.Sqrt(MathF.Max(MathF.Max(a.LengthSquared(), b.LengthSquared()), MathF.Max(c.LengthSquared(), d.LengthSquared())));
        var ring = 0;
        while (ring < Rings.Length && Rings[ring] < end)
            ring++;
        if (ring == Rings.Length)
            return;
        Add(a, b, height, slopes[ring]);
        Add(b, c, height, slopes[ring]);
        Add(c, d, height, slopes[ring]);
        Add(d, a, height, slopes[ring]);
    }

    /// <summary>Adds one side of a box if it faces the viewer. From inside a box, no side does.</summary>
    static void Add(Vector2 from, Vector2 to, float height, float[] into)
    {
        if (Cross(from, to) >= 0f)
            return;
        // Sectors are numbered counterclockwise, so the side's end comes first.
        var (first, last) = (TurnOf(to), TurnOf(from));
        if (last < first)
            last += 4f;
        var side = to - from;
        var wide = Cross(from, side);
        for (var i = (int)MathF.Ceiling(first * PerTurn - 0.5f); i <= last * PerTurn - 0.5f; i++)
        {
            var sector = i & SectorCount - 1;
            into[sector] = MathF.Max(into[sector], height * Cross(Directions[sector], side) / wide);
        }
    }

    /// <summary>Returns whether houses in front of the box hide it entirely.</summary>
    public bool Hides(in Bounds box)
    {
        Vector2 low = new(box.Min.X - eye.X, box.Min.Z - eye.Z);
        Vector2 high = new(box.Max.X - eye.X, box.Max.Z - eye.Z);
        var distance = Vector2.Clamp(default, low, high).Length();
        var ring = Rings.Length - 1;
        while (ring >= 0 && Rings[ring] > distance)
            ring--;
        if (ring < 0)
            return false;
        var slope = MathF.Max(box.Max.Y - eye.Y, 0f) / distance;
        var middle = TurnOf((low + high) / 2f);
        var (first, last) = (middle, middle);
        Include(low);
        Include(high);
        Include(new(low.X, high.Y));
        Include(new(high.X, low.Y));
        var before = slopes[ring];
        for (var i = (int)MathF.Floor(first * PerTurn); i <= last * PerTurn; i++)
            if (before[i & SectorCount - 1] <= slope)
                return false;
        return true;

        void Include(Vector2 corner)
        {
            var turn = TurnOf(corner);
            if (turn > middle + 2f)
                turn -= 4f;
            if (turn < middle - 2f)
                turn += 4f;
            first = MathF.Min(first, turn);
            last = MathF.Max(last, turn);
        }
    }

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    /// <summary>
    /// Pseudo-angle: counterclockwise, from 0 to 4 for a full circle. It grows with the real angle but is cheaper to compute.
    /// </summary>
    static float TurnOf(Vector2 direction)
    {
        var share = direction.X / (MathF.Abs(direction.X) + MathF.Abs(direction.Y));
        return direction.Y >= 0f ? 1f - share : 3f + share;
    }

    static Vector2 DirectionOf(float turn)
    {
        var share = turn < 2f ? 1f - turn : turn - 3f;
        return Vector2.Normalize(new(share, turn < 2f ? 1f - MathF.Abs(share) : MathF.Abs(share) - 1f));
    }
}
