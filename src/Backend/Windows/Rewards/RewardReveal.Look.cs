namespace Nimbo.UI;

public partial class RewardReveal
{
    internal static void BuildPlain(RectTransform root)
    {
        const float tile = 164f;
        const float gap = 20f;
        root.SceneObject.AddComponent<FadeIn>();
        Kit.Fill(root, "Veil", Palette.BackLow with { A = 0.93f }).Filling();
        var rays = Kit.Icon(root, Glows.Beams, 1500f, Palette.Gold with { A = 0.1f }).At(0.5f, 0.5f).Named("Rays");
        rays.SceneObject.AddComponent<Spinning>(t => t.DegreesPerSecond = 9f);
        var heading = Kit.Title(root, "You got").Sized(900f, 70f).At(0.5f, 1f, 0f, -170f);
        heading.Alignment = TextAlignment.Middle;
        var tiles = Kit.Grid(root, tile, tile, "Rewards", gap)
            .Sized(MaxColumns * tile + (MaxColumns - 1) * gap, 3f * tile + 2f * gap)
            .At(0.5f, 0.5f);
        tiles.Alignment = TextAlignment.Middle;
        var done = Kit.Button(root, "Continue", ButtonStyle.Accent).Sized(360f, 84f).At(0.5f, 0f, 0f, 70f).AsBack().AsMain();
        var reveal = root.SceneObject.AddComponent<RewardReveal>(r =>
        {
            r.BundleRoot = tiles.Transform;
            r.Done = done;
            r.Coin = AddCoin(root);
            r.MaxScale = 1.6f;
        });
        done.Calls(reveal, nameof(Continue));
    }

    /// <summary>Adds the template of the coins. It comes last, so that coins fly above everything else.</summary>
    private protected static Image AddCoin(RectTransform root) =>
        Kit.Icon(Kit.Area(root, "Coins").Filling(), Icons.Coin, 52f, Color.White).Hidden();
}
