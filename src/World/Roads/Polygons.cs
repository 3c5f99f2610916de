using System.Numerics;

namespace ZarnWorld;

/// <summary>Operations on polygons, whose corners run counterclockwise.</summary>
static class Polygons
{
    /// <summary>Triangulates a polygon by ear clipping.</summary>
    public static IEnumerable<(Vector2 A, Vector2 B, Vector2 C)> Triangulate(IReadOnlyList<Vector2> corners)
    {
        List<Vector2> left = [.. corners];
        while (left.Count > 3)
        {
            var ear = Enumerable.Range(0, left.Count).FirstOrDefault(i => IsEar(left, i), -1);
            if (ear < 0)
                yield break;
            yield return At(left, ear);
            left.RemoveAt(ear);
        }
        if (left.Count == 3 && Turn(left[0], left[1], left[2]) > 0f)
            yield return (left[0], left[1], left[2]);
    }

    static (Vector2, Vector2, Vector2) At(List<Vector2> corners, int i) =>
        (corners[(i + corners.Count - 1) % corners.Count], corners[i], corners[(i + 1) % corners.Count]);

    static bool IsEar(List<Vector2> corners, int i)
    {
        var (a, b, c) = At(corners, i);
        if (Turn(a, b, c) < 0f)
            return false;
        foreach (var other in corners)
            if (other != a && other != b && other != c && Turn(a, b, other) > 0f && Turn(b, c, other) > 0f && Turn(c, a, other) > 0f)
                return false;
        return true;
    }

    /// <summary>Returns the part of a polygon that lies on one side of a line.</summary>
    /// <param name="on">Any point on the line.</param>
    /// <param name="toward">Perpendicular to the line, toward the side to keep.</param>
    public static Vector2[] Clip(Vector2[] corners, Vector2 on, Vector2 toward)
    {
        List<Vector2> left = [];
        for (var i = 0; i < corners.Length; i++)
        {
            var (a, b) = (corners[i], corners[(i + 1) % corners.Length]);
            var (fromA, fromB) = (Vector2.Dot(a - on, toward), Vector2.Dot(b - on, toward));
            if (fromA >= 0f)
                left.Add(a);
            if (fromA * fromB < 0f)
                left.Add(Vector2.Lerp(a, b, fromA / (fromA - fromB)));
        }
        return [.. left];
    }

    /// <summary>Positive if the path through the three points turns left.</summary>
    static float Turn(Vector2 a, Vector2 b, Vector2 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
}
