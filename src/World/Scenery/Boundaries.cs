/*
 * Places fences and hedges along a polyline of map points. Both first cut the line into pieces of
 * roughly equal length whose ends lie on the terrain. A fence merges them into meshes of up to
 * eight pieces, while a hedge places a shared model for each piece.
 */
using System.Numerics;

namespace ZarnWorld;

/// <summary>Fences and hedges along a line across the terrain. Each piece stands on the ground.</summary>
public static class Boundaries
{
    const float PieceLength = 4f;

    static readonly Color Wood = new(0.56f, 0.46f, 0.35f);

    public static void Fence(Transform parent, Terrain terrain, params ReadOnlySpan<Vector2> corners)
    {
        const float height = 1.05f;
        const float thickness = 0.08f;
        // Build a separate mesh for each stretch, so that those out of sight aren't drawn.
        foreach (var stretch in Pieces(terrain, corners).Chunk(8))
        {
            // Only two long sides are solid. Cars would get caught between the faces of posts and planks, and be flung away.
            var (builder, solid) = (new MeshBuilder("Paint"), new MeshBuilder("Paint"));
            // Vertices are relative to the stretch's first point, where the model is placed at the
            // end. The drawn and the solid mesh must both use this origin to coincide.
            var origin = stretch[0].From;
            foreach (var (from, to) in stretch)
            {
                var (a, b) = (from - origin, to - origin);
                RoadBuilder.Bar(solid, a, b, height / 2f, height, thickness, hasEnds: false, hasTop: false, hasBottom: false);
                // Sampled at the map position, since a is zero at the start of every stretch and
                // would repeat the same shade.
                builder.Color = Wood * (0.85f + 0.15f * Noise.At(from.X * 3f, from.Z * 3f));
                // One post per piece, at its start, as posts at both ends would double up where
                // pieces meet. It goes 0.3 m into the ground.
                builder.Rod(a - Vector3.UnitY * 0.3f, a + Vector3.UnitY * height, 0.08f, 0.07f);
                foreach (var up in (float[])[0.45f, 0.88f])
                {
                    Vector3 low = new(0f, up - 0.07f, 0f);
                    Vector3 high = new(0f, up + 0.07f, 0f);
                    // A plank has no thickness, so it's drawn twice with opposite corner order to
                    // be visible from both sides.
                    builder.Face(a + low, a + high, b + high, b + low);
                    builder.Face(b + low, b + high, a + high, a + low);
                }
            }
            (SceneryModel.From("Fence", builder) with { Shape = solid.Build("Fence").Mesh }).Place(parent, origin);
        }
    }

    public static void Hedge(Transform parent, Terrain terrain, params ReadOnlySpan<Vector2> corners)
    {
        foreach (var (from, to) in Pieces(terrain, corners))
        {
            var middle = (from + to) / 2f;
            // The hedge stays level at the height of the lower end, so on a slope it sinks in
            // uphill rather than floating downhill. A piece along x gets heading 0, one toward +z
            // gets −90.
            Undergrowth.Hedge.Place(
                parent,
                middle with
                {
                    Y = MathF.Min(from.Y, to.Y),
                },
                MathF.Atan2(from.Z - to.Z, to.X - from.X) * 180f / MathF.PI
            );
        }
    }

    /// <summary>
    /// The line isn't closed: repeat the first corner at the end for a loop. Fewer than two corners
    /// give no pieces.
    /// </summary>
    static List<(Vector3 From, Vector3 To)> Pieces(Terrain terrain, ReadOnlySpan<Vector2> corners)
    {
        var pieces = new List<(Vector3, Vector3)>();
        for (var i = 0; i + 1 < corners.Length; i++)
        {
            // Rounding stretches or shrinks the pieces to fit: 11 m gives 3 pieces of 3.67 m. At
            // least one piece prevents a division by zero for short sides.
            var count = Math.Max((int)MathF.Round(Vector2.Distance(corners[i], corners[i + 1]) / PieceLength), 1);
            for (var piece = 0; piece < count; piece++)
                pieces.Add(
                    (
                        Ground(terrain, Vector2.Lerp(corners[i], corners[i + 1], (float)piece / count)),
                        Ground(terrain, Vector2.Lerp(corners[i], corners[i + 1], (piece + 1f) / count))
                    )
                );
        }
        return pieces;
    }

    /// <summary>
    /// The y of a map point is z in the world.
    /// </summary>
    static Vector3 Ground(Terrain terrain, Vector2 at) => new(at.X, terrain.HeightAt(at.X, at.Y), at.Y);
}
