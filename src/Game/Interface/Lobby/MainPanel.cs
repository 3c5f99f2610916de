namespace ZarnStudios;

/// <summary>The lobby's main page.</summary>
public sealed partial class MainPanel
{
    public enum BoosterType { X2Cash = 0, X2XP = 1, X2UC = 2 }

    public sealed class BoosterData
    {
        public BoosterType _BoosterType;
        public string remainingTime = "";
    }
}
