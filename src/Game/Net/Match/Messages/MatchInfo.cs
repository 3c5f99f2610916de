namespace ZarnStudios;

/// <summary>A match as the lobby lists it.</summary>
public struct MatchInfo
{
    public Guid matchId;
    public string? matchName;
    public byte players, maxPlayers;
    /// <summary>Of an online race, from its creation on.</summary>
    public int startDelaySeconds;
    /// <summary>UTC.</summary>
    public DateTime createdAt;
}
