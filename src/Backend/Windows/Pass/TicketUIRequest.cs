namespace Nimbo.UI;

/// <summary>A ticket for sale, and whether the player has it.</summary>
public sealed class TicketUIRequest
{
    public BattlePassTicket Ticket = null!;
    public bool Puchased;

    /// <summary>In the season; a ticket that skips more of them isn't worth its price.</summary>
    public int LevelsLeft;

    /// <summary>With the ticket's id, the currency and the price.</summary>
    public Action<string, string, int>? PurchaseRequest;
}
