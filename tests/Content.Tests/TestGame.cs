using ZarnEngine;

namespace ContentTests;

/// <summary>A game without a window, in a folder of its own unless it is given one. At the end no error may have been logged.</summary>
class TestGame : IDisposable
{
    readonly float frameSeconds;
    readonly bool ownsFolder;
    readonly List<string> errors = [];

    public TestGame(string? folder = null, float frameSeconds = 1f / 60f, string language = "en")
    {
        this.frameSeconds = frameSeconds;
        ownsFolder = folder is null;
        Folder = folder ?? Directory.CreateTempSubdirectory("content-test-").FullName;
        Log.Written += Note;
        Game = new Game(new GameOptions { DataFolder = Folder, IsStepped = true, SystemLanguage = language });
    }

    public Game Game { get; }
    public string Folder { get; }
    public List<string> Infos { get; } = [];

    public void Frame()
    {
        Game.Frame(frameSeconds);
        Game.EndFrame();
    }

    public void Seconds(float seconds) => Until(static () => false, seconds);

    public bool Until(Func<bool> isReached, float longest)
    {
        for (var frames = MathF.Round(longest / frameSeconds); frames > 0f; frames--)
        {
            if (isReached()) return true;
            Frame();
        }
        return isReached();
    }

    public void Click(string widget)
    {
        Assert.True(Game.Interface.TryClick(widget, out var reason), reason);
        Frame();
    }

    public virtual void Dispose()
    {
        Game.Dispose();
        Log.Written -= Note;
        if (ownsFolder) Directory.Delete(Folder, recursive: true);
        Assert.Empty(errors);
    }

    /// <summary>The backend's thread writes, too.</summary>
    void Note(LogEntry entry)
    {
        lock (errors) (entry.Level == LogLevel.Error ? errors : Infos).Add(entry.Text);
    }
}
