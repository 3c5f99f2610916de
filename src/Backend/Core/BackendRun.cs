namespace Nimbo;

/// <summary>What the layer keeps for one run of the game. A new game starts with none of it.</summary>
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

    /// <summary>The player has chosen to be a new one.</summary>
    public bool BeginsAnew;
    public ChatColors? ChatColors;
}
