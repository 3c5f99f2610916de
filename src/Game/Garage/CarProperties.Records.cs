namespace ZarnStudios;

public sealed partial class CarProperties
{
    public sealed class CarData
    {
        /// <summary>"car" and its number.</summary>
        public string itemID = "";

        /// <summary>The id of the owned thing in the player's inventory.</summary>
        public string InstanceID = "";
        public string carName = "",
            carSeries = "",
            carRank = "",
            carDesc = "";
        public int carUpgLevel;

        /// <summary>Figures of the catalogue, later of the upgrade levels.</summary>
        public float baseNitro,
            basePower,
            baseAcce,
            baseHandling;

        /// <summary>"D" to "GT".</summary>
        public string cls = "";

        /// <summary>Performance points, now and after the next upgrade.</summary>
        public int ppBase,
            ppBaseAfter;
        public bool locked;
        public int price;
        public string currencyType = "";
        public int sellPrice;
        public int currentbodyColorData,
            currentRimColorData,
            currentWindowColorData;
        public List<int> bodyColorLockedData = [],
            rimColorLockedData = [],
            windowColorLockedData = [];

        // ---- Progress in a race ----

        /// <summary>The last checkpoint passed in this lap.</summary>
        public int raceCPIndex;

        /// <summary>Laps completed.</summary>
        public int raceLAPPIndex;
        public bool finished;
        public int totalLap;

        /// <summary>The curves of power and torque are changed together.</summary>
        public bool linked;
    }

    /// <summary>The figures with all upgrades.</summary>
    public sealed class CarUpgradedData
    {
        public float currentNitro,
            currentPower,
            currentAcce,
            currentHandling;
    }
}
