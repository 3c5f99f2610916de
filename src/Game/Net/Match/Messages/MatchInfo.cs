namespace ZarnStudios;

/// <summary>A match as the lobby lists it.</summary>
public struct MatchInfo
{
    public Guid matchId;
    public string? matchName;
    public byte players,
        maxPlayers;

    /// <summary>How long an online race waits for its start, from its creation on.</summary>
    public int startDelaySeconds;

    /// <summary>UTC.</summary>
    public DateTime createdAt;
}
