namespace GameTests.Framework;

/// <summary>A game with only the preferences. Each test adds the managers that it needs.</summary>
sealed class FrameworkGame : TestGame
{
    public FrameworkGame() => Add<PrefManager>();

    public static T Add<T>(Action<T>? setUp = null)
        where T : Component, new() => new SceneObject(typeof(T).Name).AddComponent(setUp);
}
