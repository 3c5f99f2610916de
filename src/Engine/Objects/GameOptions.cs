namespace ZarnEngine;

/// <summary>What a game is started with: time, chance and files come from outside.</summary>
public sealed record GameOptions
{
    public required string DataFolder { get; init; }
    public GameClock Clock { get; init; } = new();
    public int Seed { get; init; } = 1;

    /// <summary>Frames last a fixed time and background loads are ready on the next one: the same run every time.</summary>
    public bool IsStepped { get; init; }

    /// <summary>Other programs play with it, so it never halts for an answer of the service, though it is stepped.</summary>
    public bool IsRealTime { get; init; }

    /// <summary>Seconds of the game in each of the machine's: below 1 all programs that play together have time to draw.</summary>
    public double Pace { get; init; } = 1.0;

    /// <summary>The player's language as the system tells it: "en", "pt", "tr".</summary>
    public string SystemLanguage { get; init; } = "en";
}
