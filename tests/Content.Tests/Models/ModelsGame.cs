using ZarnContent;
using ZarnEngine;

namespace ContentTests;

/// <summary>An empty game in a folder of its own; no error may be logged in it.</summary>
sealed class ModelsGame : IDisposable
{
    readonly Game game;
    readonly List<string> errors = [];
    readonly bool keepsFolder;

    public ModelsGame(string? folder = null)
    {
        keepsFolder = folder is not null;
        Folder = folder ?? Directory.CreateTempSubdirectory("models-test-").FullName;
        Log.Written += Note;
        game = new Game(new GameOptions { DataFolder = Folder, IsStepped = true });
    }

    public string Folder { get; }

    public void Frame()
    {
        game.Frame(1f / 60f);
        game.EndFrame();
    }

    public void Dispose()
    {
        game.Dispose();
        Log.Written -= Note;
        if (!keepsFolder) Directory.Delete(Folder, recursive: true);
        Assert.Empty(errors);
    }

    void Note(LogEntry entry)
    {
        if (entry.Level == LogLevel.Error) errors.Add(entry.Text);
    }
}
