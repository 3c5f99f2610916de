namespace ZarnStudios;

/// <summary>The races that players drive against each other.</summary>
public partial class OnlineRaceManager : Component
{
    public static OnlineRaceManager? Instance;

    public List<OnlineRaceClass> onlineRaceClassList = [];

    /// <summary>The road that is raced on here.</summary>
    [Runtime]
    public OnlineRaceClass? Chosen;

    protected override void OnCreated() => Instance = this;

    /// <summary>None of that name, or no races here at all.</summary>
    public static OnlineRaceClass? Find(string? road) => Instance.Alive()?.onlineRaceClassList.Find(race => race.raceName == road);

    /// <summary>Players who were matched meet on the road that follows from their match.</summary>
    public static OnlineRaceClass? Of(Guid foundMatch) =>
        Instance.Alive()?.onlineRaceClassList is { Count: > 0 } races ? races[foundMatch.ToByteArray()[0] % races.Count] : null;

    public sealed class OnlineRaceClass
    {
        public string raceName = "";

        /// <summary>Name of its photograph.</summary>
        public string raceLogoName = "";
        public RacePrefab? racePrefab;

        /// <summary>Performance points that a car may have at most.</summary>
        public int ppLimit;
        public Phrase Limit => ppLimit == int.MaxValue ? new("All cars") : new("PP {0} at most", ppLimit);

        /// <summary>Nobody can drive it in less.</summary>
        public float leastSeconds;
    }
}
