using Nimbo;

namespace ZarnServices;

/// <summary>What a function works with: who calls, and everything that the service keeps.</summary>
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
    /// <summary>The signed-in player's id.</summary>
    public string Player { get; } = player;

    /// <summary>The address of the machine from which it came; empty for one of this program.</summary>
    public string Origin { get; } = origin;

    /// <summary>What it says about play may be made up.</summary>
    public bool IsFromOutside => Origin.Length > 0;

    /// <summary>What is called; the ledger gives it as the reason.</summary>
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

    /// <summary>
    /// A record that a feature keeps for each player; a new one when there is none yet. Changes count once they are saved.
    /// </summary>
    public T State<T>(string name, string? player = null)
        where T : new() => new States(Database).Get<T>(player ?? Player, name);

    public void SaveState(string name, object state, string? player = null) => new States(Database).Set(player ?? Player, name, state);
}
