using ZarnEngine;
using ZarnStudios;

namespace GameTests.Framework;

/// <summary>A game with nothing but the preferences; tests add the manager they look at.</summary>
sealed class FrameworkGame : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("framework-test-").FullName;

    public FrameworkGame()
    {
        Log.Written += Note;
        Game = new Game(new GameOptions { DataFolder = folder, IsStepped = true });
        Add<PrefManager>();
    }

    public Game Game { get; }
    public List<string> Lines { get; } = [];

    public static T Add<T>(Action<T>? setUp = null) where T : Component, new() => new SceneObject(typeof(T).Name).AddComponent(setUp);

    public void Seconds(float seconds)
    {
        for (var i = 0; i < MathF.Round(seconds * 60f); i++) Game.Frame(1f / 60f);
    }

    public void Dispose()
    {
        Game.Dispose();
        Log.Written -= Note;
        Directory.Delete(folder, recursive: true);
    }

    void Note(LogEntry entry) => Lines.Add(entry.Text);
}
