namespace Nimbo.UI;

/// <summary>A ticket for sale, and whether the player owns it.</summary>
public sealed class TicketUIRequest
{
    public BattlePassTicket Ticket = null!;
    public bool Puchased;

    /// <summary>Number of levels that the player can still gain this season. A ticket can't skip more than these.</summary>
    public int LevelsLeft;

    /// <summary>Called with the ticket's ID, the currency, and the price.</summary>
    public Action<string, string, int>? PurchaseRequest;
}
