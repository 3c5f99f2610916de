namespace ZarnStudios;

public sealed partial class BoosterManager
{
    public enum SpinBoosterType
    {
        spin10x = 0,
        spin5x = 1,
        spin3x = 2,
        spin5x_xp = 3,
        spinx2 = 4,
        spinx2_vash = 5,
    }

    public sealed class SpinBoosterData
    {
        public SpinBoosterType _SpinBoosterType;
        public string remainingTime = "";
        public DateTime expiry;

        /// <summary>Each level adds one to the multiplier.</summary>
        public int level;
    }
}
