namespace ZarnContent;

/// <summary>The game's own scenes. The sign-in scene must be the first, because the game returns to it by its index.</summary>
public static class AllScenes
{
    public static IReadOnlyList<SceneDefinition> List { get; } = [SignInScene.Definition, GarageScene.Definition, ShowRoomScene.Definition];

    public static void Register(Game game)
    {
        foreach (var scene in List)
            game.Scenes.Register(scene);
    }
}
