namespace ZarnStudios;

/// <summary>Who wants to drive which car in which match. All waits of his start end for good when the match does.</summary>
public readonly record struct CarWish(NetworkConnection Player, MatchController Match, string CarItemId)
{
    public Guid MatchId => Match.Identity.MatchId;
}
