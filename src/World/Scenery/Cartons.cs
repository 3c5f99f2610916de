using System.Numerics;

namespace ZarnWorld;

/// <summary>Empty cardboard boxes, piled up for cars to crash into.</summary>
public static class Cartons
{
    /// <summary>Edge length, in meters.</summary>
    public const float Size = 0.62f;

    static readonly Color Cardboard = new(0.72f, 0.54f, 0.35f);
    static readonly Color Tape = new(0.84f, 0.72f, 0.52f);
    static readonly Lazy<SceneryModel> one = new(Make);

    public static SceneryModel One => one.Value;

    /// <summary>Centers and yaw, in degrees, of the boxes in a pile three layers high.</summary>
    public static IEnumerable<(Vector3 Middle, float Turned)> Pile()
    {
        const int wide = 4;
        const int rows = 3;
        for (var row = 0; row < rows; row++)
        for (var i = 0; i < wide - row; i++)
            yield return (new((i - (wide - row - 1) / 2f) * Size * 1.12f, (row + 0.5f) * Size, 0f), (i * 37 + row * 53) % 22 - 11f);
    }

    static SceneryModel Make()
    {
        const float half = Size / 2f;
        var builder = new MeshBuilder("Paint") { Color = Cardboard };
        builder.Box(Vector3.Zero, new(Size));
        builder.Color = Tape;
        builder.Box(Vector3.Zero, new(Size * 0.14f, Size + 0.008f, Size + 0.008f));
        builder.Color = Cardboard * 0.62f;
        foreach (var side in (float[])[-1f, 1f])
            builder.Box(new(side * half, half * 0.35f, 0f), new(0.006f, 0.05f, Size * 0.3f));
        return SceneryModel.From("Carton", builder);
    }
}
