using ZarnEngine;

namespace EngineTests;

/// <summary>
/// A game in a folder of its own, on steps of 1/60 s. At the end it must have logged no error but those that the test
/// took out of <see cref="Errors"/>.
/// </summary>
sealed class TestGame : IDisposable
{
    public const float FrameSeconds = 1f / 60f;

    readonly string folder = Directory.CreateTempSubdirectory("game-test-").FullName;

    public TestGame(GameOptions? options = null)
    {
        Log.Written += Note;
        Game = new Game((options ?? new GameOptions { DataFolder = folder, IsStepped = true }) with { DataFolder = folder });
    }

    public Game Game { get; }
    public string Folder => folder;
    public List<string> Errors { get; } = [];
    public List<string> Warnings { get; } = [];

    public void Frames(int count, float seconds = FrameSeconds)
    {
        for (var i = 0; i < count; i++)
        {
            Game.Frame(seconds);
            Game.EndFrame();
        }
    }

    public void Seconds(float seconds) => Frames((int)MathF.Round(seconds / FrameSeconds));

    public void Dispose()
    {
        Game.Dispose();
        Log.Written -= Note;
        Directory.Delete(folder, recursive: true);
        Assert.Empty(Errors);
    }

    void Note(LogEntry entry)
    {
        if (entry.Level == LogLevel.Error) Errors.Add(entry.Text);
        else if (entry.Level == LogLevel.Warning) Warnings.Add(entry.Text);
    }
}
