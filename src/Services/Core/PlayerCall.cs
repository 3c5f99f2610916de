using Nimbo;

namespace ZarnServices;

/// <summary>Context of a function call: who calls, and access to everything that the service stores.</summary>
public sealed class PlayerCall(
    string player,
    string function,
    Database database,
    BackendContent content,
    DateTime now,
    Random random,
    string origin = ""
)
{
    /// <summary>ID of the signed-in player; empty if nobody is signed in.</summary>
    public string Player { get; } = player;

    /// <summary>Address of the machine that sent the call; empty for calls from this program.</summary>
    public string Origin { get; } = origin;

    /// <summary>Whether another machine sent the call. What it reports about playing may be made up.</summary>
    public bool IsFromOutside => Origin.Length > 0;

    /// <summary>Name of the called function, recorded in the ledger as the reason.</summary>
    public string Function { get; } = function;

    public DateTime Now { get; } = now;
    public Random Random { get; } = random;
    public BackendContent Content { get; } = content;
    public Database Database { get; } = database;

    public Players Players { get; } = new(database, now);
    public Wallet Wallet { get; } = new(database, function, now);
    public Belongings Belongings { get; } = new(database, function, now);
    public PlayerData Data { get; } = new(database, now);
    public Statistics Statistics { get; } = new(database);

    /// <summary>Returns a feature's record for the player, or a new one. Changes are stored only by <see cref="SaveState"/>.</summary>
    public T State<T>(string name, string? player = null)
        where T : new() => new States(Database).Get<T>(player ?? Player, name);

    public void SaveState(string name, object state, string? player = null) => new States(Database).Set(player ?? Player, name, state);
}
