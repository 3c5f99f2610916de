namespace ZarnTrials;

/// <summary>Scenes for trying one thing at a time. Each is opened by its name.</summary>
public static class AllTrials
{
    public static IReadOnlyList<SceneDefinition> List { get; } =
    [
        DrawingScene.Definition,
        PictureCheckScene.Definition,
        WheelsScene.Definition,
        NetworkScene.Definition,
        SideBySideScene.Definition,
        EnginesScene.Definition,
        StraightScene.Definition,
        LampsScene.Definition,
        RoadScene.Definition,
        HallScenes.Garage,
        HallScenes.Showroom,
        ModelsScene.Definition,
        PortraitsScene.Definition,
        DriversScene.Definition,
        WidgetsScene.Definition,
        PanelsScene.Definition,
        PhotographScene.Definition,
        PhotographScene.Comics,
        ComicScene.Definition,
        RivalsScene.Definition,
        PoliceScene.Definition,
        MissionScene.Definition,
        MissionScene.Waiting,
        PeopleScene.Definition,
        MotionsScene.Definition,
        GettingInScene.Definition,
        ProvingGroundScene.Definition,
        ListsScene.Definition,
        RaceScene.Driven,
        RaceScene.Watched,
        ParkingScene.Driven,
        ParkingScene.Watched,
        .. PlaceScenes.All,
        CityScene.Definition,
        BadgesScene.Definition,
        DemoLobbyScene.Definition,
        DemoGameScene.Definition,
        WardrobeScene.Definition,
        PathsScene.Definition,
        GraphScene.Definition,
        YardScene.Definition,
        FightScene.Definition,
    ];

    /// <summary>All scenes: first the game's own, then these.</summary>
    public static IEnumerable<SceneDefinition> AllWithGame => AllScenes.List.Concat(List);

    public static void Register(Game game)
    {
        AllScenes.Register(game);
        foreach (var scene in List)
            game.Scenes.Register(scene);
    }
}
