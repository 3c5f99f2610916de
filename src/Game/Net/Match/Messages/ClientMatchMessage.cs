namespace ZarnStudios;

/// <summary>A message from the match server. Fields that an operation doesn't use stay empty.</summary>
public struct ClientMatchMessage : INetworkRecord
{
    public ClientMatchOperation clientMatchOperation;
    public Guid matchId;
    public MatchInfo[]? matchInfos;
    public PlayerInfo[]? playerInfos;

    /// <summary>Seconds until an online race starts.</summary>
    public int remainingTime;

    /// <summary>Text of a chat message, or the reason why the player is disconnected, removed from a match, or not let in.</summary>
    public string? message;
}
