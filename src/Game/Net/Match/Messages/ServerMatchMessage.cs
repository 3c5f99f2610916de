namespace ZarnStudios;

/// <summary>From a client. What an operation doesn't use stays empty.</summary>
public struct ServerMatchMessage
{
    public ServerMatchOperation serverMatchOperation;
    public Guid matchId;

    /// <summary>A new room's name; also the text of a chat message.</summary>
    public string? roomName;
    public string? carItemID;
}
