/*
 * Builds one two-sided billboard model for each picture in the print texture, on first access, and
 * keeps them for reuse. Each is a steel mast and box with a picture panel floating just before
 * either face.
 */
using System.Numerics;

namespace ZarnWorld;

/// <summary>Billboards on a mast, large enough to be read from a highway. Both sides (−z and z) carry a picture.</summary>
public static class Billboards
{
    const float Half = 8f;
    const float Low = 7f;
    const float High = 11f;
    const float Depth = 0.3f;

    static readonly Color Steel = new(0.36f, 0.38f, 0.41f);
    static readonly Lazy<SceneryModel[]> all = new(() => [.. Enumerable.Range(0, PrintTexture.Boards.Length).Select(Make)]);

    public static IReadOnlyList<SceneryModel> All => all.Value;

    static SceneryModel Make(int variant)
    {
        // The box ends at Depth, so the pictures hover 0.15 m before it and aren't hidden by the
        // steel.
        const float z = Depth + 0.15f;
        var builder = new MeshBuilder("Paint") { Color = Steel };
        builder.Walls(new(-0.45f, -1.5f, -Depth), new(0.45f, Low - 0.3f, Depth));
        builder.Box(new(0f, (Low + High) / 2f, 0f), new(2f * Half + 0.6f, High - Low + 0.6f, 2f * Depth));
        builder.Slot("Print").Color = Color.White;
        // The back shows the picture two places on, and the remainder wraps the index past the end
        // of the list.
        var (front, back) = (PrintTexture.Boards[variant], PrintTexture.Boards[(variant + 2) % PrintTexture.Boards.Length]);
        builder.Panel(front, new(-Half, Low, -z), new(-Half, High, -z), new(Half, High, -z), new(Half, Low, -z));
        // Left and right are swapped against the front, so that this panel faces z.
        builder.Panel(back, new(Half, Low, z), new(Half, High, z), new(-Half, High, z), new(-Half, Low, z));
        // The box encloses the mast up to the picture's lower edge, not the board above.
        return SceneryModel.From("Billboard", builder, new(new(0f, Low / 2f, 0f), new(0.9f, Low, 2f * Depth))) with { MaxDistance = 520f };
    }
}
