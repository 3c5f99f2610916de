namespace Nimbo.UI;

public sealed partial class LootBoxResult
{
    /// <summary>White, so that each box gives it its own colour.</summary>
    static readonly Sprite Light = Shine("Light", static (far, _) => (1f - far) * (1f - far));
    static readonly Sprite Beams = Shine("Beams", static (far, angle) =>
        (1f - far) * Math.Clamp(MathF.Cos(angle * 13f) * 2f + 0.4f, 0f, 1f) * MathF.Min(far * 5f, 1f));

    internal static void Build(RectTransform root)
    {
        const float boxSize = 330f, tile = 148f, gap = 16f, boxHeight = 190f;
        const int columns = 7;
        root.SceneObject.AddComponent<Appearing>();
        Kit.Fill(root, "Veil", Palette.BackLow with { A = 0.93f }).Filling();
        var stage = Kit.Area(root, "Stage").Sized(boxSize, boxSize).At(0.5f, 0.5f, 0f, boxHeight);
        var rays = Kit.Icon(stage, Beams, 1500f).At(0.5f, 0.5f).Named("Rays");
        rays.SceneObject.AddComponent<Turning>(t => t.DegreesPerSecond = 9f);
        var glow = Kit.Icon(stage, Light, 720f).At(0.5f, 0.5f).Named("Glow");
        var body = Kit.Icon(stage, Icons.Gift, boxSize, Color.White).At(0.5f, 0.5f).Named("Box");
        var lid = Kit.Icon(stage, Icons.Gift, boxSize, Color.White).At(0.5f, 0.5f).Named("Lid");
        var tiles = Kit.Grid(root, tile, tile, "Rewards", gap, columns).Sized(columns * tile + (columns - 1) * gap, 2f * tile + gap)
            .At(0.5f, 0.5f, 0f, -185f);
        tiles.Alignment = TextAlignment.Top;
        var done = Kit.Button(root, "Continue", ButtonStyle.Accent).Sized(360f, 84f).At(0.5f, 0f, 0f, 70f).AsBack().AsMain();
        var result = root.SceneObject.AddComponent<LootBoxResult>(r =>
        {
            (r.Body, r.Lid, r.Glow, r.Rays) = (body, lid, glow, rays);
            (r.BundleRoot, r.Done) = (tiles.Transform, done.SceneObject);
        });
        done.Calls(result, nameof(Close));
    }

    static Sprite Shine(string name, Func<float, float, float> opacityAt)
    {
        const int side = 256;
        var pixels = new byte[side * side * 4];
        for (var i = 0; i < side * side; i++)
        {
            var (x, y) = ((i % side + 0.5f) / side * 2f - 1f, (i / side + 0.5f) / side * 2f - 1f);
            var strength = opacityAt(MathF.Min(MathF.Sqrt(x * x + y * y), 1f), MathF.Atan2(y, x));
            pixels.AsSpan(i * 4, 3).Fill(byte.MaxValue);
            pixels[i * 4 + 3] = (byte)(strength * byte.MaxValue);
        }
        return new(new PictureTexture(side, side, pixels) { Name = name, Repeats = false }) { Name = name };
    }
}
