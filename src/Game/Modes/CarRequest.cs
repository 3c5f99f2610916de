namespace ZarnStudios;

/// <summary>A player's request to drive a car in a match. If the match ends before the start, the preparations are canceled.</summary>
public readonly record struct CarRequest(NetworkConnection Player, MatchController Match, string CarItemId)
{
    public Guid MatchId => Match.Identity.MatchId;
}
