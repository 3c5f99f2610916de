using Nimbo;
using ZarnContent;
using ZarnEngine;
using ZarnServices;

namespace ContentTests;

/// <summary>The game from its first scene on, played without a window. At the end no error may have been logged.</summary>
sealed class SignInGame : IDisposable
{
    readonly LocalBackend service;
    readonly List<string> errors = [];

    public SignInGame(string folder, Action<Preferences>? prepare = null, string? serviceFolder = null)
    {
        Log.Written += Note;
        Game = new Game(new GameOptions { DataFolder = folder, IsStepped = true });
        AllAssets.Register(Game);
        AllScenes.Register(Game);
        service = new LocalBackend(serviceFolder ?? folder, ServiceContent.Make(), Game.Clock, new Random(1));
        PlayFabSettings.Transport = service;
        prepare?.Invoke(Game.Preferences);
        Game.Scenes.Load(Game.Scenes.Definitions[0].Name);
    }

    public Game Game { get; }
    public bool IsInGarage => Game.Scenes.Active.Index == 1;
    public static NimboProfileModule Profile => NimboModule.Get<NimboProfileModule>();

    public void Seconds(float seconds) => Until(() => false, seconds);

    public bool Until(Func<bool> isReached, float longest)
    {
        for (var time = 0f; time < longest; time += 1f / 60f)
        {
            if (isReached()) return true;
            Game.Frame(1f / 60f);
        }
        return isReached();
    }

    public bool CanClick(string widget) => Game.Interface.FindClickPoint(widget, out _) is not null;

    public void Click(string widget)
    {
        Assert.True(Game.Interface.TryClick(widget, out var reason), reason);
        Game.Frame(1f / 60f);
    }

    public static void Type(string field, string text) =>
        SceneObject.FindAll<InputField>().Single(one => one.Name == field).Text = text;

    public void Dispose()
    {
        Game.Dispose();
        service.Dispose();
        Log.Written -= Note;
        Assert.Empty(errors);
    }

    void Note(LogEntry entry)
    {
        if (entry.Level != LogLevel.Error) return;
        lock (errors) errors.Add(entry.Text);
    }
}
