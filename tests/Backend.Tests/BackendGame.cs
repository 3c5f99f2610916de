using Nimbo;
using ZarnEngine;
using ZarnServices;

namespace ZarnTests;

/// <summary>A game without scenes whose layer talks to the local service: one player on one device.</summary>
sealed class BackendGame : IDisposable
{
    readonly string folder;
    readonly bool ownsFolder;
    readonly LocalBackend service;

    /// <summary>Give a folder to start again where another game ended; a service folder to share one service.</summary>
    public BackendGame(string? folder = null, string? serviceFolder = null, BackendContent? content = null, Action<AuthData>? setUp = null, GameClock? clock = null)
    {
        ownsFolder = folder is null;
        this.folder = folder ?? Directory.CreateTempSubdirectory("backend").FullName;
        Game = new Game(new GameOptions { DataFolder = this.folder, IsStepped = true, Clock = clock ?? new GameClock() });
        Log.Written += Keep;

        var authData = new AuthData { PreloadAccountInfo = true, PreloadLevelData = true, PreloadCurrency = true, PreloadInventory = true, PreloadUserData = true, PreloadTitleData = true, AutoGenerateRandomNickname = true, RandomNamePrefix = "Player", AutoLogin = true };
        setUp?.Invoke(authData);
        Provide(authData);
        Provide(new ProfileConfigData());
        Provide(new IAPConfig());

        service = new LocalBackend(serviceFolder ?? this.folder, content ?? TestContent.Make(), Game.Clock, new Random(1));
        Service();
    }

    /// <summary>Back from a fake one.</summary>
    public void Service() => PlayFabSettings.Transport = service;

    public Game Game { get; }
    public string Folder => folder;
    public List<LogEntry> Entries { get; } = [];
    public static NimboAuthModule Auth => NimboModule.Get<NimboAuthModule>();
    public static NimboProfileModule Profile => NimboModule.Get<NimboProfileModule>();

    public void Provide(NimboScriptable settings) => Game.Assets.Register(settings.ResourcePath, () => settings);

    /// <summary>Starts an operation and runs frames until it has answered.</summary>
    public T Ask<T>(Action<Action<T>> operation)
    {
        T? answer = default;
        var count = 0;
        operation(result => { answer = result; count++; });
        for (var frame = 0; count == 0 && frame < 100; frame++) Game.Frame(1 / 60f);
        Game.Frame(1 / 60f);
        Assert.Equal(1, count);
        return answer!;
    }

    public NimboLoginResult SignIn() => Ask<NimboLoginResult>(Auth.LoginWithDevice);

    /// <summary>The unpacked answer of a cloud function, or its error's message.</summary>
    public (T? Body, string? Error) Call<T>(string function, object? body = null) where T : class
    {
        T? answer = null;
        string? error = null;
        BackendCall.ToFunction<T>(function, body).Send(a => answer = a, e => error = e.Message);
        for (var frame = 0; answer is null && error is null && frame < 100; frame++) Game.Frame(1 / 60f);
        return (answer, error);
    }

    public void Dispose()
    {
        Log.Written -= Keep;
        Game.Dispose();
        service.Dispose();
        if (ownsFolder) Directory.Delete(folder, recursive: true);
    }

    void Keep(LogEntry entry)
    {
        lock (Entries) Entries.Add(entry);
    }
}
