namespace ZarnContent;

/// <summary>The game's own scenes, in this order because it loads them by number.</summary>
public static class AllScenes
{
    public static IReadOnlyList<SceneDefinition> List { get; } = [SignInScene.Definition, GarageScene.Definition, ShowRoomScene.Definition];

    public static void Register(Game game)
    {
        foreach (var scene in List)
            game.Scenes.Register(scene);
    }
}
