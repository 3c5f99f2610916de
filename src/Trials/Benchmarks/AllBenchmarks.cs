namespace ZarnTrials;

public static class AllBenchmarks
{
    public static IReadOnlyList<Benchmark> List { get; } =
    [
        ComponentsBenchmark.Definition,
        WheelsBenchmark.Definition,
        CarsBenchmark.Definition,
        PresentationBenchmark.Definition,
        SlidesBenchmark.Definition,
        SoundsBenchmark.Definition,
        LapsBenchmark.Definition,
        ShowroomBenchmark.Definition,
        CareerBenchmark.Definition,
        DrawingBenchmark.Definition,
        RoadBenchmark.Definition,
        RacesBenchmark.Definition,
        ModelsBenchmark.Definition,
        PeopleBenchmark.Definition,
        MotionsBenchmark.Definition,
        ResetsBenchmark.Definition,
        LobbyBenchmark.Definition,
        ShopsBenchmark.Definition,
        RewardsBenchmark.Definition,
        RivalsBenchmark.Definition,
        GridsBenchmark.Definition,
        HardnessBenchmark.Definition,
        AloneBenchmark.Definition,
        LimitsBenchmark.Definition,
        NetworkBenchmark.Definition,
        SiegeBenchmark.Definition,
        EntryBenchmark.Definition,
        DisplayBenchmark.Definition,
        FootBenchmark.Definition,
        FightsBenchmark.Definition,
        FightersBenchmark.Definition,
        PathsBenchmark.Definition,
        SocialBenchmark.Definition,
        MissionsBenchmark.Definition, RoomsBenchmark.Definition,
        CityBenchmark.Definition,
        CityViewsBenchmark.Definition,
    ];
}
