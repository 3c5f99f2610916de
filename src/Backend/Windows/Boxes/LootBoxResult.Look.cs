namespace Nimbo.UI;

public sealed partial class LootBoxResult
{
    internal static void Build(RectTransform root)
    {
        const float boxSize = 330f;
        const float tile = 148f;
        const float gap = 16f;
        const float boxHeight = 190f;
        root.SceneObject.AddComponent<FadeIn>();
        Kit.Fill(root, "Veil", Palette.BackLow with { A = 0.93f }).Filling();
        var stage = Kit.Area(root, "Stage").Sized(boxSize, boxSize).At(0.5f, 0.5f, 0f, boxHeight);
        var rays = Kit.Icon(stage, Glows.Beams, 1500f).At(0.5f, 0.5f).Named("Rays");
        rays.SceneObject.AddComponent<Spinning>(t => t.DegreesPerSecond = 9f);
        var glow = Kit.Icon(stage, Glows.Light, 720f).At(0.5f, 0.5f).Named("Glow");
        var body = Kit.Icon(stage, Icons.Gift, boxSize, Color.White).At(0.5f, 0.5f).Named("Box");
        var lid = Kit.Icon(stage, Icons.Gift, boxSize, Color.White).At(0.5f, 0.5f).Named("Lid");
        var tiles = Kit.Grid(root, tile, tile, "Rewards", gap)
            .Sized(MaxColumns * tile + (MaxColumns - 1) * gap, 2f * tile + gap)
            .At(0.5f, 0.5f, 0f, -185f);
        tiles.Alignment = TextAlignment.Top;
        var done = Kit.Button(root, "Continue", ButtonStyle.Accent).Sized(360f, 84f).At(0.5f, 0f, 0f, 70f).AsBack().AsMain();
        var result = root.SceneObject.AddComponent<LootBoxResult>(r =>
        {
            r.Body = body;
            r.Lid = lid;
            r.Glow = glow;
            r.Rays = rays;
            (r.BundleRoot, r.Done, r.Coin) = (tiles.Transform, done, AddCoin(root));
        });
        done.Calls(result, nameof(Continue));
    }
}
