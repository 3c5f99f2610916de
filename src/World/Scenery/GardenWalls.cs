using System.Collections.Concurrent;
using System.Numerics;

namespace ZarnWorld;

/// <summary>Old brick walls between houses, in pieces that span from pier to pier along x. Their street side faces −z.</summary>
public static class GardenWalls
{
    /// <summary>Maximum length of a piece, in meters.</summary>
    public const float MaxLength = 7f;

    public const float PierWidth = 0.56f;
    const float Height = 2.3f;
    const float Half = 0.16f;
    const float Footing = -0.8f;
    const float MinLengthForGate = 3f;

    static readonly Color[] Bricks = [new(0.7f, 0.42f, 0.32f), new(0.82f, 0.68f, 0.48f), new(0.6f, 0.44f, 0.38f)];
    static readonly Color[] Gates = [new(0.16f, 0.32f, 0.24f), new(0.4f, 0.2f, 0.14f), new(0.18f, 0.28f, 0.4f)];
    static readonly Color Stone = new(0.72f, 0.69f, 0.62f);
    static readonly Color Tiles = new(0.48f, 0.22f, 0.16f);

    static readonly ConcurrentDictionary<(int Length, int Look, bool HasGate), SceneryModel> pieces = [];
    static readonly Lazy<SceneryModel> pier = new(MakePier);

    public static SceneryModel Pier => pier.Value;

    /// <summary>Returns a piece of about this length. Lengths are rounded to share meshes; the piers hide the difference.</summary>
    /// <param name="look">Any number. The same number gives the same bricks.</param>
    public static SceneryModel Piece(float length, int look, bool hasGate) =>
        pieces.GetOrAdd(((int)MathF.Round(length / PierWidth), look % Bricks.Length, hasGate && length > MinLengthForGate), static key =>
            MakePiece(key.Length * PierWidth, key.Look, key.HasGate)
        );

    static SceneryModel MakePiece(float length, int look, bool hasGate)
    {
        const float textureLength = 2.4f;
        const float gateWidth = 1.7f;
        const float gateHeight = 2.05f;
        var x = length / 2f;
        var builder = new MeshBuilder("Bricks") { Color = Bricks[look] };
        builder.Walls(new(-x, Footing, -Half), new(x, Height, Half), new Vector3(length, Height - Footing, 2f * Half) / textureLength);
        builder.Slot("Paint").Color = Tiles;
        builder.TaperedBox(new(0f, Height + 0.11f, 0f), new(length, 0.22f, 3f * Half), new(1f, 0.1f));
        builder.Color = Stone * 0.8f;
        builder.Front(new(0f, 0.15f, -Half - 0.03f), length, 0.7f);
        if (hasGate)
        {
            builder.Color = Stone;
            builder.Front(new(0f, gateHeight / 2f + 0.08f, -Half - 0.05f), gateWidth + 0.4f, gateHeight + 0.2f);
            foreach (var side in (float[])[-1f, 1f])
            {
                builder.Color = Gates[look] * (1f + 0.08f * side);
                builder.Front(new(side * gateWidth / 4f, gateHeight / 2f, -Half - 0.08f), gateWidth / 2f - 0.02f, gateHeight);
            }
        }
        return SceneryModel.From("Garden wall", builder, new(new(0f, Height / 2f, 0f), new(length, Height, 2f * Half)));
    }

    static SceneryModel MakePier()
    {
        const float half = PierWidth / 2f;
        const float top = Height + 0.35f;
        var builder = new MeshBuilder("Paint") { Color = Stone };
        builder.Walls(new(-half, Footing, -half), new(half, top, half));
        builder.Color = Stone * 0.8f;
        builder.TaperedBox(new(0f, top + 0.14f, 0f), new(PierWidth + 0.18f, 0.28f, PierWidth + 0.18f), new(0.15f));
        return SceneryModel.From("Pier of a wall", builder);
    }
}
