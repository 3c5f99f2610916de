namespace ZarnStudios;

/// <summary>The races that players drive against each other.</summary>
public partial class OnlineRaceManager : Component
{
    public static OnlineRaceManager? Instance;

    public List<OnlineRaceClass> onlineRaceClassList = [];

    protected override void OnCreated() => Instance = this;

    public sealed class OnlineRaceClass
    {
        public string raceName = "";
        /// <summary>Name of its photograph.</summary>
        public string raceLogoName = "";
        public RacePrefab? racePrefab;
        /// <summary>Performance points that a car may have at most.</summary>
        public int ppLimit;
    }
}
