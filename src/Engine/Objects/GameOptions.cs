namespace ZarnEngine;

/// <summary>
/// Startup options. Tests and scripts choose the clock, the random seed and the data folder, so that every run is the same.
/// </summary>
public sealed record GameOptions
{
    public required string DataFolder { get; init; }
    public GameClock Clock { get; init; } = new();
    public int Seed { get; init; } = 1;

    /// <summary>
    /// Whether frames have a fixed length and background loads complete on the next frame, which makes every run the same.
    /// </summary>
    public bool IsStepped { get; init; }

    /// <summary>
    /// Whether a stepped game runs in real time, so that other programs in the same online game can keep up. It then never stops to wait
    /// for a service.
    /// </summary>
    public bool IsRealTime { get; init; }

    /// <summary>
    /// Game seconds per real second. Values below 1 slow the game down, so that other programs in the same online game can keep up.
    /// </summary>
    public double Pace { get; init; } = 1.0;

    /// <summary>The language set in the player's system, such as "en", "pt" or "tr".</summary>
    public string SystemLanguage { get; init; } = "en";
}
