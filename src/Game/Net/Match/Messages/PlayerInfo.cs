namespace ZarnStudios;

/// <summary>A player of a match.</summary>
public struct PlayerInfo
{
    /// <summary>Index among the members, from 0.</summary>
    public int playerIndex;

    public string? playfabId;
    public string? playerName;
    public bool ready;
    public Guid matchId;
}
