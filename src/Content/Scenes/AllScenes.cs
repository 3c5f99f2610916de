using ZarnEngine;

namespace ZarnContent;

/// <summary>Every scene that can be loaded. The game's own come first, because it loads them by number; then the test scenes.</summary>
public static class AllScenes
{
    public static IReadOnlyList<SceneDefinition> List { get; } =
    [
        SignInScene.Definition,
        GarageScene.Definition,
        DrawingScene.Definition,
        PictureCheckScene.Definition,
        WheelsScene.Definition,
        TrackScene.Definition,
        SoundScene.Definition,
        RoadScene.Definition,
        HallScenes.Garage,
        HallScenes.Showroom,
        ModelsScene.Definition,
        WidgetsScene.Definition,
        PanelsScene.Definition,
    ];

    public static void Register(Game game)
    {
        foreach (var scene in List) game.Scenes.Register(scene);
    }
}
