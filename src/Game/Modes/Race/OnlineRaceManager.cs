namespace ZarnStudios;

/// <summary>The races in which players compete with each other.</summary>
public partial class OnlineRaceManager : Component
{
    public static OnlineRaceManager? Instance;

    public List<OnlineRaceClass> onlineRaceClassList = [];

    /// <summary>The current race.</summary>
    [Runtime]
    public OnlineRaceClass? Chosen;

    protected override void OnCreated() => Instance = this;

    /// <summary>Returns null if there is no race of that name, or no races at all.</summary>
    public static OnlineRaceClass? Find(string? road) => Instance.Alive()?.onlineRaceClassList.Find(race => race.raceName == road);

    /// <summary>Returns the race for a match. It's derived from the match ID, so all players get the same one.</summary>
    public static OnlineRaceClass? Of(Guid foundMatch) =>
        Instance.Alive()?.onlineRaceClassList is { Count: > 0 } races ? races[foundMatch.ToByteArray()[0] % races.Count] : null;

    public sealed class OnlineRaceClass
    {
        public string raceName = "";

        /// <summary>Name of the race's photo.</summary>
        public string raceLogoName = "";

        public RacePrefab? racePrefab;

        /// <summary>Maximum performance points of a car.</summary>
        public int ppLimit;

        public Phrase Limit => ppLimit == int.MaxValue ? new("All cars") : new("Max. {0} PP", ppLimit.Localized());

        /// <summary>Minimum plausible race time, in the fastest car that the road admits.</summary>
        public float minSeconds;

        /// <summary>
        /// Minimum plausible race time in the fastest car of all. Used after matchmaking, which allows any car on any road.
        /// </summary>
        public float minSecondsOfAnyCar;
    }
}
