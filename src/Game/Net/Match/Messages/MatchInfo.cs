namespace ZarnStudios;

/// <summary>A match as listed in the lobby.</summary>
public struct MatchInfo
{
    public Guid matchId;
    public string? matchName;
    public byte players;
    public byte maxPlayers;

    /// <summary>Seconds from the creation of an online race until its start.</summary>
    public int startDelaySeconds;

    /// <summary>In UTC.</summary>
    public DateTime createdAt;
}
