namespace ZarnStudios;

/// <summary>A match as listed in the lobby.</summary>
public struct MatchInfo
{
    public Guid matchId;
    public string? matchName;
    public byte players;
    public byte maxPlayers;

    /// <summary>Length of the countdown to an online race, in seconds; 0 for a room.</summary>
    public int startDelaySeconds;

    /// <summary>In UTC.</summary>
    public DateTime createdAt;
}
