namespace Nimbo;

/// <summary>
/// A battle pass ticket that is sold for real money. The product ID contains the pass and the ticket, so that a purchase can be completed
/// after a restart.
/// </summary>
public sealed record TicketProduct(string BattlePassID, string TicketID)
{
    public const string Gold = "zarn_pass_season_ticketgold_10";

    /// <summary>Returns null if the product isn't a battle pass ticket.</summary>
    public static TicketProduct? Read(string product) =>
        product.Split('_') is ["zarn", "pass", var pass, var ticket, _] ? new(pass, ticket) : null;
}
