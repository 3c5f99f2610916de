using System.Numerics;

namespace ZarnWorld;

/// <summary>Steep rock walls in colored layers, as in a quarry. Terrain would be too smooth for their sharp edges.</summary>
public static class Cliffs
{
    const int Variants = 3;
    const int Columns = 6;
    const float Width = 30f;
    const float Height = 12f;
    const float Foot = 3f;
    const float Cap = 11f;

    /// <summary>Rock layers from the foot up, each with the height of its upper edge. The last one also colors the ground on top.</summary>
    static readonly (float To, Color Color)[] Strata =
    [
        (2.6f, new(0.46f, 0.22f, 0.17f)),
        (5.4f, new(0.72f, 0.36f, 0.2f)),
        (6.6f, new(0.88f, 0.74f, 0.56f)),
        (9.6f, new(0.62f, 0.27f, 0.18f)),
        (Height, new(0.8f, 0.5f, 0.32f)),
    ];

    static readonly Lazy<SceneryModel> arch = new(MakeArch);
    static readonly Lazy<SceneryModel[]> pieces = new(() => [.. Enumerable.Range(0, Variants).Select(Make)]);

    /// <summary>Places cliffs wherever the terrain beside a road begins to rise.</summary>
    /// <param name="side">−1 for the left side of the road, 1 for the right.</param>
    public static void Line(RoadLine line, Terrain terrain, Transform parent, float side)
    {
        const float nearest = 17f;
        const float furthest = 62f;
        const float rise = 3f;
        const float overlap = 5f;
        var number = 0;
        for (var distance = 0f; distance < line.Length; distance += Width - overlap)
        {
            var at = line.AtDistance(distance);
            for (var away = nearest; away < furthest; away += 1.5f)
            {
                var beside = at.At(side * (at.Width / 2f + away));
                if (terrain.DistanceToRoad(beside.X, beside.Z) < nearest - 3f)
                    break;
                if (terrain.HeightAt(beside.X, beside.Z) < at.Position.Y + rise)
                    continue;
                var foot = at.At(side * (at.Width / 2f + away - 5f));
                pieces
                    .Value[number++ % Variants]
                    .Place(parent, foot with { Y = at.Position.Y }, MathF.Atan2(at.Right.X * side, at.Right.Z * side) * 180f / MathF.PI);
                break;
            }
        }
    }

    /// <summary>A natural rock arch along x, wide enough to span a road.</summary>
    public static SceneryModel Arch => arch.Value;

    static SceneryModel MakeArch()
    {
        const float half = 17f;
        const int keystones = 5;
        var builder = new MeshBuilder("Rock");
        foreach (var side in (float[])[-1f, 1f])
        {
            Stones.Add(builder, new(side * half, 5f, 0f), new(11f, 16f, 11f), Stones.Red, 7 + (int)side, steepness: 0.85f);
            Stones.Add(builder, new(side * (half + 5f), 1.5f, -2f), new(12f, 9f, 12f), Stones.Red * 0.92f, 12 + (int)side, layers: 3);
        }
        for (var i = 0; i < keystones; i++)
        {
            var part = i / (keystones - 1f) * 2f - 1f;
            Stones.Add(
                builder,
                new(part * 13.5f, 15f - 2.6f * part * part, 0f),
                new(10.5f, 5.4f - 0.8f * (1f - part * part), 7.5f),
                Strata[i % 2 == 0 ? 1 : 3].Color * 1.05f,
                20 + i,
                layers: 3,
                steepness: 0.7f
            );
        }
        return SceneryModel.From("Rock arch", builder) with
        {
            Posts = [new(new(-half, 5f, 0f), new(9f, 14f, 9f)), new(new(half, 5f, 0f), new(9f, 14f, 9f))],
        };
    }

    static SceneryModel Make(int variant)
    {
        var builder = new MeshBuilder("Rock");
        for (var column = 0; column < Columns; column++)
        {
            var low = -Foot;
            foreach (var (high, color) in Strata)
            {
                // Vary the shade of each block.
                builder.Color = color * (0.9f + 0.16f * Noise.At(column * 2.3f + variant * 9f, high));
                Vector3 a = At(column, low);
                Vector3 b = At(column, high);
                Vector3 c = At(column + 1, high);
                Vector3 d = At(column + 1, low);
                Facet(a, b, c);
                Facet(a, c, d);
                low = high;
            }
            Vector3 left = At(column, Height);
            Vector3 right = At(column + 1, Height);
            Vector3 back = new(0f, -1.2f, Cap);
            Facet(left, left + back, right + back);
            Facet(left, right + back, right);
        }
        return SceneryModel.From("Cliff", builder, new(new(0f, Height / 2f, 4f), new(Width, Height, 5f)));

        void Facet(Vector3 a, Vector3 b, Vector3 c)
        {
            const float textureLength = 2.6f;
            var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
            int Corner(Vector3 at) => builder.Vertex(at, normal, new(at.X / textureLength, (at.Y + at.Z) / textureLength));
            builder.Triangle(Corner(a), Corner(b), Corner(c));
        }

        // The wall leans back. Its ends have a fixed shape, so that neighboring pieces fit together.
        Vector3 At(int column, float up)
        {
            var isEnd = column is 0 or Columns;
            var depth = up * 0.22f + (isEnd ? 1.2f : 2.6f * Noise.At(column * 1.7f + variant * 5.1f, up * 0.35f + variant));
            var uneven = up < Height || isEnd ? 0f : 1.1f * Noise.At(column * 3.1f, variant * 4.3f);
            return new((column / (float)Columns - 0.5f) * Width, up + uneven, depth);
        }
    }
}
