using SpinBoosterType = ZarnStudios.BoosterManager.SpinBoosterType;

namespace ZarnStudios;

/// <summary>Creates the tag of a booster that was won or bought.</summary>
static class BoosterPrefab
{
    public static BoosterTag Add(Component root, BoosterManager.SpinBoosterData booster)
    {
        var (factor, icon, color) = booster._SpinBoosterType switch
        {
            SpinBoosterType.spin10x => (10, Icons.Gem, Palette.Gem),
            SpinBoosterType.spin5x => (5, Icons.Cash, Palette.Cash),
            SpinBoosterType.spin3x => (3, Icons.Cash, Palette.Cash),
            SpinBoosterType.spin5x_xp => (5, Icons.Star, Palette.Gold),
            SpinBoosterType.spinx2 => (2, Icons.Star, Palette.Gold),
            _ => (2, Icons.Cash, Palette.Cash),
        };
        var tag = BoosterTag.Add(root, booster._SpinBoosterType.ToString(), icon, color, factor + booster.level);
        tag.IsRunning = true;
        tag.Expiry = booster.expiry;
        return tag;
    }
}
