using System.Numerics;

namespace ZarnWorld;

/// <summary>Building blocks of treetops, bushes and stones.</summary>
static class Foliage
{
    /// <summary>Upward part of the normals of leaves, relative to their outward part.</summary>
    public const float UpwardTilt = 1.7f;

    /// <summary>Adds an uneven ball, dark at the bottom and bright at the top.</summary>
    /// <param name="upwardTilt">
    /// Upward tilt of the normals. Foliage lets light through, so its sides are brighter than those of a solid.
    /// </param>
    public static void Lump(
        MeshBuilder builder,
        AtlasTile picture,
        Vector3 center,
        Vector3 size,
        Color color,
        int seed,
        int segments = 8,
        int rings = 5,
        float ragged = 0.2f,
        float upwardTilt = 0f
    )
    {
        var corners = new int[(rings + 1) * (segments + 1)];
        for (var ring = 0; ring <= rings; ring++)
        for (var s = 0; s <= segments; s++)
        {
            var (up, level) = MathF.SinCos((ring / (float)rings - 0.5f) * MathF.PI);
            var (sin, cos) = MathF.SinCos((s % segments + ring % 2 * 0.5f) * MathF.Tau / segments);
            var isPole = ring == 0 || ring == rings;
            var direction = isPole ? new(0f, up, 0f) : new Vector3(level * cos, up, level * sin);
            var bulge = 1f + ragged * (isPole ? 0f : Noise.At(s % segments * 1.9f + seed * 7.3f, ring * 2.3f + seed));
            builder.Color = color * (0.72f + 0.4f * (up * 0.5f + 0.5f) + 0.12f * (bulge - 1f) / ragged);
            // Mirror the picture halfway around, so that it has no seam.
            var along = MathF.Abs(s * 2f / segments - 1f);
            corners[ring * (segments + 1) + s] = builder.Vertex(
                center + direction * size * 0.5f * bulge,
                Vector3.Normalize(Vector3.Normalize(direction / size) + Vector3.UnitY * upwardTilt),
                picture.At(along, 1f - ring / (float)rings)
            );
        }
        for (var ring = 0; ring < rings; ring++)
        for (var s = 0; s < segments; s++)
        {
            var (low, high) = (ring * (segments + 1) + s, (ring + 1) * (segments + 1) + s);
            // Every other ring is rotated by half a segment.
            if (ring % 2 == 0)
                builder.Quad(corners[low + 1], corners[low], corners[high], corners[high + 1]);
            else
                builder.Quad(corners[low], corners[high], corners[high + 1], corners[low + 1]);
        }
    }

    /// <summary>Adds a bunch of leaves that faces roughly outward. It's lit like the whole crown, so that it doesn't stand out.</summary>
    public static void Bunch(MeshBuilder builder, Vector3 at, Vector3 outward, float size, Random random, Color color, Vector3 crown)
    {
        const float tilt = 0.9f;
        var facing = Vector3.Normalize(
            outward + new Vector3(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * tilt
        );
        var right = Vector3.Normalize(Vector3.Cross(MathF.Abs(facing.Y) > 0.95f ? Vector3.UnitX : Vector3.UnitY, facing));
        var up = Vector3.Cross(facing, right);
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        Card(
            builder,
            FoliageTexture.Leaves,
            at,
            (right * cos + up * sin) * size / 2f,
            (up * cos - right * sin) * size / 2f,
            color,
            color,
            Vector3.Normalize(Vector3.Normalize(at - crown) + Vector3.UnitY * UpwardTilt)
        );
    }

    /// <summary>Adds a branch of needles, from the trunk outward.</summary>
    public static void Twig(MeshBuilder builder, Vector3 from, Vector3 along, Vector3 aside, Color color) =>
        Card(
            builder,
            FoliageTexture.Twig,
            from + along / 2f,
            aside,
            along / 2f,
            color * 0.8f,
            color * 1.1f,
            Vector3.Normalize(along + Vector3.UnitY * along.Length() * 1.2f)
        );

    /// <summary>Adds pictures of a whole plant that cross at its axis, from <paramref name="foot"/> upward.</summary>
    public static void Crossed(MeshBuilder builder, AtlasTile picture, Vector3 foot, float width, float height, int count, Color color)
    {
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos((i + 0.2f) * MathF.PI / count);
            Card(
                builder,
                picture,
                foot + Vector3.UnitY * height / 2f,
                new Vector3(cos, 0f, sin) * width / 2f,
                Vector3.UnitY * height / 2f,
                color * 0.85f,
                color * 1.12f,
                Vector3.UnitY
            );
        }
    }

    /// <summary>Like <see cref="Crossed"/>, but for pointed plants: a triangle per picture is enough.</summary>
    public static void CrossedSpires(
        MeshBuilder builder,
        AtlasTile picture,
        Vector3 foot,
        float width,
        float height,
        int count,
        Color color
    )
    {
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos((i + 0.2f) * MathF.PI / count);
            var right = new Vector3(cos, 0f, sin) * width / 2f;
            builder.Color = color * 0.85f;
            var (a, c) = (
                builder.Vertex(foot - right, Vector3.UnitY, picture.At(0f, 1f)),
                builder.Vertex(foot + right, Vector3.UnitY, picture.At(1f, 1f))
            );
            builder.Color = color * 1.12f;
            builder.Triangle(a, builder.Vertex(foot + Vector3.UnitY * height, Vector3.UnitY, picture.At(0.5f, 0f)), c);
        }
    }

    /// <summary>
    /// Adds a flat picture whose lower edge is at <paramref name="at"/> − <paramref name="up"/>. The light is the same on both sides.
    /// </summary>
    public static void Card(
        MeshBuilder builder,
        AtlasTile picture,
        Vector3 at,
        Vector3 right,
        Vector3 up,
        Color low,
        Color high,
        Vector3 normal
    )
    {
        int Corner(float x, float y)
        {
            builder.Color = y < 0f ? low : high;
            return builder.Vertex(at + right * x + up * y, normal, picture.At(x * 0.5f + 0.5f, 0.5f - y * 0.5f));
        }
        var (a, b, c, d) = (Corner(-1f, -1f), Corner(-1f, 1f), Corner(1f, 1f), Corner(1f, -1f));
        builder.Quad(a, b, c, d);
    }
}
