namespace ZarnContent;

/// <summary>The career's races; each three are the easy, the medium and the hard one of a place.</summary>
public static class AllRaces
{
    public static IReadOnlyList<RaceDesign> List { get; } = [.. RacewayRaces.All];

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
