namespace ZarnTrials;

public static class AllBenchmarks
{
    public static IReadOnlyList<Benchmark> List { get; } =
    [
        CarsBenchmark.Definition,
        LapsBenchmark.Definition,
        HandsBenchmark.Definition,
        ShowroomBenchmark.Definition,
        CareerBenchmark.Definition,
        YearBenchmark.Definition,
        RoadBenchmark.Definition,
        StillsBenchmark.Definition,
        RacesBenchmark.Definition,
        PeopleBenchmark.Definition,
        LobbyBenchmark.Definition,
        FirstHoursBenchmark.Definition,
        LongPlayBenchmark.Definition,
        RivalsBenchmark.Definition,
        GridsBenchmark.Definition,
        LimitsBenchmark.Definition,
        NetworkBenchmark.Definition,
        SiegeBenchmark.Definition,
        LiarsBenchmark.Definition,
        FortunesBenchmark.Definition,
        TouchesBenchmark.Definition,
        FootBenchmark.Definition,
        FightsBenchmark.Definition,
        FightersBenchmark.Definition,
        PathsBenchmark.Definition,
        SocialBenchmark.Definition,
        MissionsBenchmark.Definition,
        RoomsBenchmark.Definition,
        CityBenchmark.Definition,
        StreetsBenchmark.Definition,
        GettingOutBenchmark.Definition,
        CityAlbumBenchmark.Definition,
    ];
}
