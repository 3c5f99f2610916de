namespace Nimbo;

/// <summary>State of the backend layer for one run of the game. A new game starts with a fresh one.</summary>
sealed class BackendRun(Game game)
{
    static BackendRun? current;

    readonly Game game = game;

    public static BackendRun Current
    {
        get
        {
            if (current is null || current.game != Game.Current)
                current = new(Game.Current);
            return current;
        }
    }

    public Dictionary<Type, NimboModule> Modules = [];
    public List<FabExecuter> Executers = [];
    public Dictionary<Type, NimboScriptable> Settings = [];
    public ServiceClient Client { get; } = new(game);
    public string? DeviceIdentifier;

    /// <summary>True when the player has chosen to start over, so a missing identity isn't an error.</summary>
    public bool IsStartingOver;

    public ChatColors? ChatColors;
}
