namespace ZarnStudios;

public sealed partial class MainPanel
{
    /// <summary>Adds the strip below the player's name.</summary>
    public static MainPanel Add(Component garagePage)
    {
        var strip = Kit.Row(garagePage, "Boosters", 12f).Sized(1600f, 62f).At(0f, 1f, Sizes.Edge, -Sizes.TopBarHeight - 16f);
        strip.FillsAcross = false;
        return strip.SceneObject.AddComponent<MainPanel>(p =>
        {
            p.boosters =
            [
                BoosterTag.Add(strip, "Cash booster", Icons.Cash, Palette.Cash),
                BoosterTag.Add(strip, "Experience booster", Icons.Star, Palette.Gold),
                BoosterTag.Add(strip, "Unique booster", Icons.Gem, Palette.Gem),
            ];
            var spins = Kit.Row(strip, "Won boosters", 12f).Sized(920f, 62f);
            spins.FillsAcross = false;
            p._boosterRoot = spins.RectOf();
        });
    }
}
