using System.Numerics;

namespace ZarnWorld;

/// <summary>Noise barriers beside a highway: concrete, panels, and glass at the top. The road is on their −z side.</summary>
public static class NoiseWalls
{
    /// <summary>Length of a piece along x, in meters. In bends the pieces overlap, which the posts hide.</summary>
    public const float Length = 11.6f;

    const float Foot = 1.2f;
    const float Boards = 3f;
    const float Post = 0.32f;

    static readonly Color Concrete = new(0.66f, 0.65f, 0.62f);
    static readonly Color Glass = new(0.5f, 0.68f, 0.72f);
    static readonly Color Steel = new(0.36f, 0.38f, 0.41f);
    static readonly Color[] Paints = [new(0.42f, 0.53f, 0.52f), new(0.6f, 0.46f, 0.39f), new(0.68f, 0.6f, 0.46f), new(0.47f, 0.53f, 0.4f)];

    /// <summary>Heights of the walls, in meters. Uneven tops give the player a sense of speed.</summary>
    static readonly float[] Heights = [3.8f, 4.3f, 4.8f, 4.3f];

    static readonly Lazy<SceneryModel[][]> all = new(() =>
        [.. Paints.Select(static paint => Heights.Select(high => Make(paint, high)).ToArray())]
    );

    /// <summary>Pieces of walls, grouped by color. A wall consists of pieces of a single color.</summary>
    public static IReadOnlyList<IReadOnlyList<SceneryModel>> All => all.Value;

    static SceneryModel Make(Color paint, float high)
    {
        const float half = Length / 2f;
        var builder = new MeshBuilder("Paint");
        Band(-0.4f, Foot, Concrete);
        Band(Foot, (Foot + Boards) / 2f, paint * 0.86f);
        Band((Foot + Boards) / 2f, Boards, paint);
        Band(Boards, high, Glass);
        builder.Color = Steel;
        builder.Front(new(-half, high / 2f, -0.16f), Post, high + 0.3f);
        builder.Back(new(-half, high / 2f, 0.16f), Post, high + 0.3f);
        foreach (var side in (float[])[-1f, 1f])
            builder.Side(new(-half + side * Post / 2f, high / 2f, 0f), side, 0.32f, high + 0.3f);
        return SceneryModel.From("Noise wall", builder) with { Posts = [new(new(0f, high / 2f, 0f), new(Length, high, 0.3f))] };

        void Band(float from, float to, Color color)
        {
            builder.Color = color;
            builder.Front(new(0f, (from + to) / 2f, -0.05f), Length, to - from);
            builder.Color = color * 0.8f;
            builder.Back(new(0f, (from + to) / 2f, 0.05f), Length, to - from);
        }
    }
}
