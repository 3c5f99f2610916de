namespace ZarnStudios;

/// <summary>A request from a client. Fields that an operation doesn't use stay empty.</summary>
public struct ServerMatchMessage : INetworkRecord
{
    public ServerMatchOperation serverMatchOperation;
    public Guid matchId;

    /// <summary>Name of a new room, name of a race's road, or text of a chat message.</summary>
    public string? roomName;

    public string? carItemID;
}
