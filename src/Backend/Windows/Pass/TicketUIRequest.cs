namespace Nimbo.UI;

/// <summary>A ticket for sale, and whether the player owns it.</summary>
public sealed class TicketUIRequest
{
    public BattlePassTicket Ticket = null!;
    public bool Puchased;

    /// <summary>Remaining levels in the season. A ticket that skips more levels isn't worth its price.</summary>
    public int LevelsLeft;

    /// <summary>Called with the ticket's ID, the currency, and the price.</summary>
    public Action<string, string, int>? PurchaseRequest;
}
