using System.Numerics;

namespace ZarnWorld;

/// <summary>The highway around the city: a rectangle with wide bends, whose south side crosses the bay.</summary>
public static class CityRing
{
    static readonly Vector2 Middle = new(0f, 20f);
    static readonly Vector2 Half = new(1420f, 1130f);
    const float BendRadius = 380f;
    const float PointsApart = 46f;

    /// <summary>Distance from the highway's center line, in meters; negative inside the ring.</summary>
    public static float Outside(Vector2 position)
    {
        var beyond = Vector2.Abs(position - Middle) - (Half - new Vector2(BendRadius));
        return Vector2.Max(beyond, Vector2.Zero).Length() + MathF.Min(MathF.Max(beyond.X, beyond.Y), 0f) - BendRadius;
    }

    /// <summary>Points of the center line, counterclockwise around the city.</summary>
    public static IReadOnlyList<Vector2> Points { get; } = MakePoints();

    /// <param name="point">Index of a point of the ring. Fractions lie between two points.</param>
    /// <param name="outside">Distance from the road's center line, in meters; negative toward the city.</param>
    /// <returns>The place, and the heading of the road there.</returns>
    public static (Vector2 Place, float Heading) Beside(float point, float outside)
    {
        var (from, to) = (Points[(int)point % Points.Count], Points[((int)point + 1) % Points.Count]);
        var direction = Vector2.Normalize(to - from);
        return (
            Vector2.Lerp(from, to, point % 1f) - StreetNet.LeftOf(direction) * outside,
            MathF.Atan2(direction.X, direction.Y) * 180f / MathF.PI
        );
    }

    static Vector2[] MakePoints()
    {
        List<Vector2> points = [];
        var inner = Half - new Vector2(BendRadius);
        var bend = BendRadius * MathF.PI / 2f;
        // Starts at the south end of the east side. Each side is a straight, followed by a bend.
        for (var side = 0; side < 4; side++)
        {
            var (sin, cos) = MathF.SinCos(side * MathF.PI / 2f);
            var outward = new Vector2(cos, sin);
            var along = StreetNet.LeftOf(outward);
            var (reach, half) = side % 2 == 0 ? (inner.X, inner.Y) : (inner.Y, inner.X);
            var straight = (int)MathF.Round(2f * half / PointsApart);
            for (var i = 0; i < straight; i++)
                points.Add(Middle + outward * (reach + BendRadius) + along * half * (2f * i / straight - 1f));
            var steps = (int)MathF.Round(bend / PointsApart);
            for (var i = 0; i < steps; i++)
            {
                var (s, c) = MathF.SinCos(MathF.PI / 2f * i / steps);
                points.Add(Middle + outward * reach + along * half + (outward * c + along * s) * BendRadius);
            }
        }
        return [.. points];
    }
}
