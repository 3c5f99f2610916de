namespace ZarnStudios;

/// <summary>A player's request to drive a car in a match. Everything that the start waits for is canceled when the match ends.</summary>
public readonly record struct CarRequest(NetworkConnection Player, MatchController Match, string CarItemId)
{
    public Guid MatchId => Match.Identity.MatchId;
}
