namespace ZarnContent;

/// <summary>The game's own scenes. The order matters, because the game loads them by index.</summary>
public static class AllScenes
{
    public static IReadOnlyList<SceneDefinition> List { get; } = [SignInScene.Definition, GarageScene.Definition, ShowRoomScene.Definition];

    public static void Register(Game game)
    {
        foreach (var scene in List)
            game.Scenes.Register(scene);
    }
}
