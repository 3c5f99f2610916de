namespace GameTests.Framework;

/// <summary>A game with nothing but the preferences; tests add the manager they look at.</summary>
sealed class FrameworkGame : TestGame
{
    public FrameworkGame() => Add<PrefManager>();

    public static T Add<T>(Action<T>? setUp = null)
        where T : Component, new() => new SceneObject(typeof(T).Name).AddComponent(setUp);
}
