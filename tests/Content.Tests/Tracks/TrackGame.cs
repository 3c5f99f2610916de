using ZarnContent;
using ZarnEngine;

namespace ContentTests.Tracks;

/// <summary>The scene "track" without a window. At the end no error may have been logged.</summary>
sealed class TrackGame : IDisposable
{
    public const float FrameSeconds = 1f / 50f;

    readonly string folder = Directory.CreateTempSubdirectory("track-test-").FullName;
    readonly List<string> errors = [];

    public TrackGame()
    {
        Log.Written += Note;
        Game = new Game(new GameOptions { DataFolder = folder, IsStepped = true });
        VehicleContent.Register(Game);
        Game.Scenes.Register(TrackScene.Definition);
        Game.Scenes.Load(TrackScene.Definition.Name);
        for (var i = 0; i < 60; i++) Frame();
    }

    public Game Game { get; }
    public TestDriver Driver => SceneObject.FindFirst<TestDriver>()!;
    public LapClock Clock => SceneObject.FindFirst<LapClock>()!;

    public void Tap(Key key)
    {
        Game.Input.Set(key, true);
        Frame();
        Game.Input.Set(key, false);
        for (var i = 0; i < 60; i++) Frame();
    }

    public void Frame()
    {
        Game.Frame(FrameSeconds);
        Game.EndFrame();
    }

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
    }
}
