namespace ZarnStudios;

/// <summary>A player of a match.</summary>
public struct PlayerInfo
{
    /// <summary>His place among the members, from 0.</summary>
    public int playerIndex;
    public string? playfabId,
        playerName;
    public bool ready;
    public Guid matchId;
}
