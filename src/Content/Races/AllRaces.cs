namespace ZarnContent;

/// <summary>The career's races; each three are the easy, the medium and the hard one of a place.</summary>
public static class AllRaces
{
    public static IReadOnlyList<RaceDesign> List { get; } = [.. Places().SelectMany(place => place.Races)];

    static IEnumerable<CareerPlace> Places() =>
    [
        new("Marlow Raceway", RacewayPlace.Place, ["D", "C", "A"], [TimeOfDay.Noon, TimeOfDay.Evening, TimeOfDay.Morning], [2, 2, 3])
        {
            Rivals =
            [
                [Rival.Make("Milo", 0, "car37", 0.39f, 2), Rival.Make("Greta", 1, "car41", 0.42f, 5), Rival.Make("Bruno", 2, "car16", 0.44f, 1)],
                [Rival.Make("Greta", 1, "car43", 0.4f, 5), Rival.Make("Ansel", 3, "car33", 0.43f, 3), Rival.Make("Ida", 4, "car12", 0.45f, 0)],
                [Rival.Make("Ansel", 3, "car39", 0.7f, 3), Rival.Make("Ida", 4, "car18", 0.73f, 0), Rival.Make("Vera", 5, "car11", 0.75f, 4)],
            ],
        },
        new("Kaltmoor Pass", PassPlace.Place, ["D", "B", "S"], [TimeOfDay.Morning, TimeOfDay.Noon, TimeOfDay.Evening], [1, 2, 2])
        {
            Rivals =
            [
                [Rival.Make("Otto", 6, "car37", 0.6f, 4), Rival.Make("Milo", 0, "car35", 0.63f, 2), Rival.Make("Lena", 7, "car30", 0.65f, 6)],
                [Rival.Make("Lena", 7, "car36", 0.57f, 6), Rival.Make("Bruno", 2, "car34", 0.6f, 1), Rival.Make("Ansel", 3, "car19", 0.62f, 3)],
                [Rival.Make("Otto", 6, "car39", 0.67f, 4), Rival.Make("Vera", 5, "car15", 0.7f, 2), Rival.Make("Ida", 4, "car40", 0.72f, 0)],
            ],
        },
        new("Port Ardin", TownPlace.Place, ["C", "A", "GT"], [TimeOfDay.Evening, TimeOfDay.Night, TimeOfDay.Night], [2, 3, 3])
        {
            Rivals =
            [
                [Rival.Make("Nia", 8, "car41", 0.51f, 1), Rival.Make("Greta", 1, "car30", 0.54f, 5), Rival.Make("Otto", 6, "car43", 0.56f, 0)],
                [Rival.Make("Nia", 8, "car18", 0.55f, 1), Rival.Make("Bruno", 2, "car39", 0.58f, 2), Rival.Make("Greta", 1, "car11", 0.6f, 5)],
                [Rival.Make("Bruno", 2, "car15", 0.77f, 2), Rival.Make("Vera", 5, "car40", 0.8f, 4), Rival.Make("Nia", 8, "car10", 0.82f, 1)],
            ],
        },
        new("Redstone Quarry", QuarryPlace.Place, ["C", "B", "A"], [TimeOfDay.Evening, TimeOfDay.Noon, TimeOfDay.Morning], [2, 2, 2])
        {
            Rivals =
            [
                [Rival.Make("Lena", 7, "car35", 0.36f, 6), Rival.Make("Milo", 0, "car14", 0.39f, 2), Rival.Make("Otto", 6, "car38", 0.41f, 4)],
                [Rival.Make("Milo", 0, "car14", 0.42f, 2), Rival.Make("Ida", 4, "car38", 0.45f, 0), Rival.Make("Lena", 7, "car19", 0.47f, 6)],
                [Rival.Make("Ida", 4, "car44", 0.72f, 0), Rival.Make("Ansel", 3, "car19", 0.75f, 3),
                    Rival.Make("Lena", 7, "car44", 0.77f, 6)],
            ],
        },
    ];

    /// <summary>Made once a game: the pages of the career read the templates, too.</summary>
    public static void Register(AssetStore assets)
    {
        assets.Register(RaceLabels.CheckpointAsset, RaceLabels.MakeCheckpoint);
        foreach (var race in List)
        {
            assets.Register(PathOf(race), () => RaceTemplate.Make(race));
            assets.Register(race.Id + "_ENV", () => race.Place);
        }
    }

    public static RaceModeManager.RaceButton[] Rows =>
        [.. List.Select(race => new RaceModeManager.RaceButton { racePrefabArray = Game.Current.Assets.Load<RacePrefab>(PathOf(race)) })];

    static string PathOf(RaceDesign race) => "Races/" + race.Id;
}
