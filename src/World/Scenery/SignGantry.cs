using System.Numerics;

namespace ZarnWorld;

/// <summary>Blue signs on a gantry along x above a highway, for traffic that comes from −z.</summary>
public static class SignGantry
{
    /// <summary>Distance from the middle of the road to the posts, in meters.</summary>
    const float Half = 9.6f;

    const float Height = 6.6f;

    static readonly Color Steel = new(0.5f, 0.52f, 0.54f);
    static readonly Color Blue = new(0.1f, 0.3f, 0.62f);
    static readonly Color White = new(0.93f, 0.93f, 0.91f);
    static readonly Lazy<SceneryModel> model = new(Make);

    public static SceneryModel Model => model.Value;

    static SceneryModel Make()
    {
        var builder = new MeshBuilder("Paint") { Color = Steel };
        foreach (var x in (float[])[-Half, Half])
            builder.Block(new(x, Height / 2f - 0.5f, 0f), new(0.4f, Height + 1f, 0.4f));
        foreach (var up in (float[])[Height - 0.2f, Height + 1.2f])
            builder.Box(new(0f, up, 0f), new(2f * Half, 0.22f, 0.22f));
        for (var x = -Half + 1.6f; x < Half - 1f; x += 3.2f)
            builder.Rod(new(x, Height - 0.2f, 0f), new(x + 1.6f, Height + 1.2f, 0f), 0.05f, 0.05f);
        // One sign for each lane on the right. White bars stand for the text, because at 200 km/h, nobody notices the difference.
        foreach (var (x, width) in ((float, float)[])[(2.4f, 3.8f), (6.7f, 3.8f)])
        {
            builder.Color = Steel * 0.8f;
            builder.Box(new(x, Height + 0.6f, -0.2f), new(width, 2.4f, 0.1f));
            builder.Color = Blue;
            builder.Front(new(x, Height + 0.6f, -0.26f), width - 0.1f, 2.3f);
            builder.Color = White;
            foreach (var (up, share) in ((float, float)[])[(1.25f, 0.66f), (0.75f, 0.5f)])
                builder.Front(new(x - 0.3f, Height + up, -0.28f), width * share, 0.26f);
            // Arrow for the lane.
            builder.Face(new(x - 0.5f, Height + 0.25f, -0.28f), new(x + 0.5f, Height + 0.25f, -0.28f), new(x, Height - 0.35f, -0.28f));
        }
        return SceneryModel.From("Sign gantry", builder) with
        {
            MaxDistance = 420f,
            Posts = [new(new(-Half, 3f, 0f), new(0.4f, 7f, 0.4f)), new(new(Half, 3f, 0f), new(0.4f, 7f, 0.4f))],
        };
    }
}
