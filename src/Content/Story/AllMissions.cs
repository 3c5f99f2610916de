namespace ZarnContent;

/// <summary>The story's missions in their order.</summary>
public static class AllMissions
{
    public static IReadOnlyList<MissionDesign> List { get; } = [Paid(PoliceBase()), Paid(BankJob()), Paid(LastRun())];

    static MissionDesign Paid(MissionDesign mission) => mission with
    {
        Levels = [.. mission.Levels.Select(static (level, i) => level with { Rewards = MissionRewards.Of(i), BonusRewards = MissionRewards.BonusOf(i) })],
    };

    // Who just drives on is never caught where it is easy. Elsewhere he just recovers from one wave before the next one comes.

    static MissionLevel Easy(float[] patrols) =>
        new() { Patrols = patrols, PoliceDistance = 13f, PoliceSeconds = 8f, PoliceHaste = 1.2f };

    static MissionLevel Medium(float[] patrols) =>
        new() { Patrols = patrols, PoliceDistance = 8f, PoliceSeconds = 7f, PoliceHaste = 1.25f, WaveSeconds = 3.5f, RestSeconds = 14f };

    static MissionLevel Hard(float[] patrols) =>
        new() { Patrols = patrols, PoliceDistance = 7f, PoliceSeconds = 4f, PoliceHaste = 1.4f, WaveSeconds = 1.4f, RestSeconds = 14f };

    /// <summary>A friend is broken out, and the way out leads along the river and up to the tunnel in the hill.</summary>
    static MissionDesign PoliceBase() => new()
    {
        Id = "Police base",
        Guards = AllFighters.PoliceCrews,
        Hour = TimeOfDay.Evening,
        Start = (CitySite.PoliceOffice.At(4f, -72f), CitySite.PoliceOffice.Heading),
        Car = CityStarts.ByPoliceOffice,
        Escape = [(5, 6), (4, 6), (4, 8), (6, 8), (6, 9), (9, 9), (9, 7), (11, 7), (11, 9), (14, 9)],
        Finish = HillTunnel.Middle,
        Levels = [Easy([160f]), Medium([160f, 600f]), Hard([160f, 600f, 1000f])],
    };

    /// <summary>The bank is emptied at noon; the way out ends with a jump over the port's basin.</summary>
    static MissionDesign BankJob() => new()
    {
        Id = "Bank job",
        Guards = AllFighters.GuardCrews,
        // High enough to shine between the towers onto the square.
        Hour = TimeOfDay.Noon with { Sun = new(62f, -20f), Ambient = 1.4f },
        Start = (CitySite.Bank.At(0f, -52f), CitySite.Bank.Heading),
        Car = CityStarts.ByBank,
        Escape = [(10, 6), (9, 6), (9, 4), (4, 4), (4, 1), (2, 1)],
        Beyond = [CityMap.Corner(2f, 0.7f), CityMap.Corner(2f, 0.5f), .. CityRoute.ToPortJump],
        Jump = CityJump.AcrossPort,
        Finish = CityJump.AcrossPort.At(CityJump.AcrossPort.LandingAt + 44f),
        Levels = [Easy([160f]), Medium([160f, 500f]), Hard([160f, 500f, 900f])],
    };

    /// <summary>From the hill by beach, old town and centre to the docks, the whole police behind him.</summary>
    static MissionDesign LastRun() => new()
    {
        Id = "Last run",
        Hour = TimeOfDay.Night,
        Car = CityMap.Corner(14f, 7.85f),
        Escape = [(14, 8), (14, 2), (9, 2), (9, 6), (7, 6), (7, 4), (0, 4)],
        Finish = CityStarts.LorryStop,
        HasLorry = true,
        Levels = [Easy([120f]), Medium([120f, 2000f]), Hard([300f, 1200f, 2200f])],
    };

    public static void Register(AssetStore assets)
    {
        foreach (var (index, mission) in List.Index()) assets.Register(PathOf(mission), () => StoryTemplate.Make(mission, index + 1));
    }

    public static StoryObjectPrefab[] Templates => [.. List.Select(static mission => Game.Current.Assets.Load<StoryObjectPrefab>(PathOf(mission))!)];

    static string PathOf(MissionDesign mission) => "Missions/" + mission.Id;
}
