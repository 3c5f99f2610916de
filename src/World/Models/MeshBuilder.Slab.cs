/*
 * Builds a plate whose flat sides face −x and +x, from two shrunken caps, a rim and a slanted
 * bevel ring on each side. The outline is first brought into one winding order, then its corners
 * are moved inward to get the cap outline, and Face joins the two loops. The visible side of all
 * these faces depends on that order.
 */
using System.Numerics;

namespace ZarnWorld;

public sealed partial class MeshBuilder
{
    /// <summary>Adds a plate with a convex outline and beveled edges on both sides.</summary>
    /// <param name="outline">Points as (z, y), in either winding order.</param>
    /// <param name="x">Position of the middle of the plate.</param>
    public void Slab(ReadOnlySpan<Vector2> outline, float x, float width, float bevel)
    {
        var count = outline.Length;
        Span<Vector2> corners = stackalloc Vector2[count];
        Span<Vector2> inner = stackalloc Vector2[count];
        var area = 0f;
        // Sums twice the signed area, which is positive when the points run counterclockwise with
        // z to the right and y up.
        for (var i = 0; i < count; i++)
            area += Cross(outline[i], outline[(i + 1) % count]);
        for (var i = 0; i < count; i++)
            corners[i] = outline[area > 0f ? i : count - 1 - i];
        for (var i = 0; i < count; i++)
        {
            var (before, after) = (
                Vector2.Normalize(corners[i] - corners[(i + count - 1) % count]),
                Vector2.Normalize(corners[(i + 1) % count] - corners[i])
            );
            var inward = new Vector2(-before.Y - after.Y, before.X + after.X);
            // Half the squared length is 1 + cos(turn). At a square corner that is 1, so the
            // corner moves by bevel from both edges. The 0.3 limits the shift at sharp tips.
            inner[i] = corners[i] + inward * (bevel / MathF.Max(0.5f * inward.LengthSquared(), 0.3f));
        }
        Span<Vector3> cap = stackalloc Vector3[count];
        for (var side = -1f; side <= 1f; side += 2f)
        {
            // The caps face opposite ways, so the +x cap takes its corners in reverse.
            for (var i = 0; i < count; i++)
                cap[side > 0f ? count - 1 - i : i] = At(inner[i], side * width / 2f);
            Face(cap);
        }
        for (var i = 0; i < count; i++)
        {
            var next = (i + 1) % count;
            var edge = width / 2f - bevel;
            Face(At(corners[i], -edge), At(corners[i], edge), At(corners[next], edge), At(corners[next], -edge));
            Face(At(corners[i], edge), At(inner[i], width / 2f), At(inner[next], width / 2f), At(corners[next], edge));
            Face(At(inner[i], -width / 2f), At(corners[i], -edge), At(corners[next], -edge), At(inner[next], -width / 2f));
        }

        Vector3 At(Vector2 corner, float aside) => new(x + aside, corner.Y, corner.X);
        static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
    }
}
