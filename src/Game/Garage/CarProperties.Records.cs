namespace ZarnStudios;

public sealed partial class CarProperties
{
    public sealed class CarData
    {
        /// <summary>"car" and its number, such as "car16".</summary>
        public string itemID = "";

        /// <summary>Id of the owned item in the player's inventory.</summary>
        public string InstanceID = "";
        public string carName = "";
        public string carSeries = "";
        public string carRank = "";
        public string carDesc = "";
        public int carUpgLevel;

        // The next four stats include upgrades once they have been applied.
        public float baseNitro;
        public float basePower;
        public float baseAcce;
        public float baseHandling;

        /// <summary>Class of the car, from "D" to "GT".</summary>
        public string cls = "";

        /// <summary>Performance points.</summary>
        public int ppBase;

        /// <summary>Performance points after the next upgrade.</summary>
        public int ppBaseAfter;
        public bool locked;
        public int price;
        public string currencyType = "";
        public int sellPrice;
        public int currentbodyColorData;
        public int currentRimColorData;
        public int currentWindowColorData;
        public List<int> bodyColorLockedData = [];
        public List<int> rimColorLockedData = [];
        public List<int> windowColorLockedData = [];

        // ---- Progress in a race ----

        /// <summary>Last checkpoint passed in this lap.</summary>
        public int raceCPIndex;

        /// <summary>Number of laps completed.</summary>
        public int raceLAPPIndex;
        public bool finished;
        public int totalLap;

        /// <summary>Whether the curves of power and torque are changed together.</summary>
        public bool linked;
    }

    /// <summary>Stats including all upgrades.</summary>
    public sealed class CarUpgradedData
    {
        public float currentNitro;
        public float currentPower;
        public float currentAcce;
        public float currentHandling;
    }
}
