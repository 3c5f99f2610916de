using ZarnContent;
using ZarnEngine;

namespace ContentTests;

/// <summary>A scene of the content, played without a window by clicks on what it shows. At the end no error may have been logged.</summary>
sealed class SceneGame : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("scene-test-").FullName;
    readonly List<string> errors = [];

    public SceneGame(string scene)
    {
        Log.Written += Note;
        Game = new Game(new GameOptions { DataFolder = folder, IsStepped = true });
        AllAssets.Register(Game);
        AllScenes.Register(Game);
        Load(scene);
    }

    public Game Game { get; }
    public List<string> Infos { get; } = [];

    public void Load(string scene)
    {
        Game.Scenes.Load(scene);
        Seconds(0.1f);
    }

    public void Seconds(float seconds)
    {
        for (var i = 0; i < MathF.Round(seconds * 60f); i++) Game.Frame(1f / 60f);
    }

    public void Click(string widget)
    {
        Assert.True(Game.Interface.TryClick(widget, out var reason), reason);
        Seconds(1f / 60f);
    }

    public double Figure(string name) => Game.Figures.TryRead(name, out var value) ? value : throw new ArgumentException($"Nobody offers {name}.");
    public string Text(string widget) => SceneObject.Find(widget)!.GetComponentInChildren<TextLabel>()!.Text;

    public void Dispose()
    {
        Game.Dispose();
        Log.Written -= Note;
        Directory.Delete(folder, recursive: true);
        Assert.Empty(errors);
    }

    void Note(LogEntry entry)
    {
        if (entry.Level == LogLevel.Error) errors.Add(entry.Text);
        else Infos.Add(entry.Text);
    }
}
