using System.Numerics;

namespace ZarnWorld;

/// <remarks>The land between the streets.</remarks>
public sealed partial class StreetNet
{
    /// <summary>A block enclosed by streets. Its sides and corners run counterclockwise.</summary>
    /// <param name="Sides">The streets around it, each with the side that faces the block: 1 for left, -1 for right.</param>
    /// <param name="Corners">Corners of the land behind the sidewalks, one for each side.</param>
    public sealed record Face((int Street, int Side)[] Sides, Vector2[] Corners)
    {
        public float Area { get; } = AreaOf(Corners);
        public Vector2 Middle => Corners.Aggregate(Vector2.Zero, static (sum, corner) => sum + corner) / Corners.Length;

        public bool Contains(Vector2 position)
        {
            var isInside = false;
            for (int i = 0, j = Corners.Length - 1; i < Corners.Length; j = i++)
            {
                var (a, b) = (Corners[i], Corners[j]);
                if (a.Y > position.Y != b.Y > position.Y && position.X < (b.X - a.X) * (position.Y - a.Y) / (b.Y - a.Y) + a.X)
                    isInside = !isInside;
            }
            return isInside;
        }

        /// <summary>Distance to the nearest sidewalk, in meters.</summary>
        public float FromStreets(Vector2 position)
        {
            var minDistance = float.MaxValue;
            for (int i = 0, j = Corners.Length - 1; i < Corners.Length; j = i++)
                minDistance = MathF.Min(minDistance, FromLine(position, Corners[j], Corners[i]));
            return minDistance;
        }
    }

    /// <summary>All blocks. The land around the whole net isn't one.</summary>
    public IReadOnlyList<Face> Faces => faces.Value;

    static float AreaOf(ReadOnlySpan<Vector2> corners)
    {
        var sum = 0f;
        for (int i = 0, j = corners.Length - 1; i < corners.Length; j = i++)
            sum += corners[j].X * corners[i].Y - corners[i].X * corners[j].Y;
        return sum / 2f;
    }

    static float FromLine(Vector2 position, Vector2 a, Vector2 b)
    {
        var offset = b - a;
        var share = offset.LengthSquared() > 0f ? Math.Clamp(Vector2.Dot(position - a, offset) / offset.LengthSquared(), 0f, 1f) : 0f;
        return Vector2.Distance(position, a + offset * share);
    }

    Face[] FindFaces()
    {
        List<Face> found = [];
        HashSet<(int, int)> seen = [];
        for (var street = 0; street < Streets.Count; street++)
            foreach (var side in (int[])[1, -1])
            {
                if (!seen.Add((street, side)))
                    continue;
                List<(int Street, int Side)> round = [(street, side)];
                while (Next(round[^1]) is var next && seen.Add(next))
                    round.Add(next);
                var corners = CornersOf(round);
                if (AreaOf(corners) > 0f)
                    found.Add(new([.. round], corners));
            }
        return [.. found];
    }

    /// <summary>Returns the next side of a face, counterclockwise.</summary>
    (int, int) Next((int Street, int Side) at)
    {
        var street = Streets[at.Street];
        var end = at.Side > 0 ? street.To : street.From;
        var arms = Junctions[end].Arms;
        var back = Array.FindIndex(arms, arm => arm.Street == at.Street);
        var on = arms[(back + arms.Length - 1) % arms.Length].Street;
        return (on, Streets[on].From == end ? 1 : -1);
    }

    Vector2[] CornersOf(List<(int Street, int Side)> round)
    {
        var corners = new Vector2[round.Count];
        for (var i = 0; i < corners.Length; i++)
        {
            var (before, after) = (LineOf(round[(i + corners.Length - 1) % corners.Length]), LineOf(round[i]));
            var cross = before.Direction.X * after.Direction.Y - before.Direction.Y * after.Direction.X;
            corners[i] =
                MathF.Abs(cross) < 0.05f
                    ? after.From
                    : before.From
                        + before.Direction
                            * ((after.From.X - before.From.X) * after.Direction.Y - (after.From.Y - before.From.Y) * after.Direction.X)
                            / cross;
        }
        return corners;

        (Vector2 From, Vector2 Direction) LineOf((int Street, int Side) side)
        {
            var street = Streets[side.Street];
            var (from, to) = side.Side > 0 ? (Nodes[street.From], Nodes[street.To]) : (Nodes[street.To], Nodes[street.From]);
            var direction = Vector2.Normalize(to - from);
            return (from + LeftOf(direction) * street.Kind.ToFronts, direction);
        }
    }
}
