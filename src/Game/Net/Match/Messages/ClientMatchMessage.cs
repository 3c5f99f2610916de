namespace ZarnStudios;

/// <summary>From the match server. What an operation doesn't use stays empty.</summary>
public struct ClientMatchMessage
{
    public ClientMatchOperation clientMatchOperation;
    public Guid matchId;
    public MatchInfo[]? matchInfos;
    public PlayerInfo[]? playerInfos;

    /// <summary>Seconds until an online race starts.</summary>
    public int remainingTime;

    /// <summary>The chat's text.</summary>
    public string? message;
}
