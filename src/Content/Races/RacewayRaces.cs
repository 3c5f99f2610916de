namespace ZarnContent;

static class RacewayRaces
{
    public static IEnumerable<RaceDesign> All =>
    [
        Of(RaceLevel.Easy, TimeOfDay.Noon, laps: 2,
            Rival.Make("Milo", 0, "car33", 0.5f, 2), Rival.Make("Greta", 1, "car12", 0.5f, 5), Rival.Make("Bruno", 2, "car16", 0.45f, 1)),
        Of(RaceLevel.Medium, TimeOfDay.Evening, laps: 3,
            Rival.Make("Greta", 1, "car36", 0.7f, 5), Rival.Make("Ansel", 3, "car2", 0.7f, 3), Rival.Make("Ida", 4, "car19", 0.7f, 0)),
        Of(RaceLevel.Hard, TimeOfDay.Morning, laps: 3,
            Rival.Make("Ansel", 3, "car39", 0.9f, 3), Rival.Make("Ida", 4, "car18", 0.95f, 0), Rival.Make("Vera", 5, "car15", 0.95f, 4)),
    ];

    static RaceDesign Of(RaceLevel level, TimeOfDay hour, int laps, params RacePrefab.VehiclesClass[] rivals) => new()
    {
        Id = $"Raceway {level.Name}",
        Title = "Marlow Raceway",
        Place = RacewayPlace.Place,
        Hour = hour,
        IsBackwards = level == RaceLevel.Hard,
        Laps = laps,
        RequiredPoints = level.RequiredPoints,
        Rivals = rivals,
        Rewards = level.Rewards,
        BonusRewards = level.BonusRewards,
    };
}
