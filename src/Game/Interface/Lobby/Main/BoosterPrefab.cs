using SpinBoosterType = ZarnStudios.BoosterManager.SpinBoosterType;

namespace ZarnStudios;

/// <summary>The icon of a booster won at the wheel.</summary>
static class BoosterPrefab
{
    public static void Add(Component root, SpinBoosterType kind, int level)
    {
        var (factor, icon, color) = kind switch
        {
            SpinBoosterType.spin10x => (10, Icons.Cash, Palette.Cash),
            SpinBoosterType.spin5x => (5, Icons.Cash, Palette.Cash),
            SpinBoosterType.spin3x => (3, Icons.Cash, Palette.Cash),
            SpinBoosterType.spin5x_xp => (5, Icons.Star, Palette.Gold),
            SpinBoosterType.spinx2 => (2, Icons.Star, Palette.Gold),
            _ => (2, Icons.Cash, Palette.Cash),
        };
        var plate = Kit.Glass(root, kind.ToString()).Sized(112f, 62f);
        plate.CornerRadius = 31f;
        Kit.Icon(plate, icon, 30f, color).At(0f, 0.5f, 16f);
        Kit.Text(plate, $"×{factor + level}", 24f, "Factor", isBold: true).At(0f, 0.5f, 54f);
    }
}
