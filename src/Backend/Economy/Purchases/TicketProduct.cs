namespace Nimbo;

/// <summary>
/// A battle pass ticket that is sold for real money. The product ID names the pass and the ticket, so a purchase survives a restart.
/// </summary>
public sealed record TicketProduct(string BattlePassID, string TicketID)
{
    public const string Gold = "zarn_pass_season_ticketgold_10";

    /// <summary>Returns null for any other product.</summary>
    public static TicketProduct? Read(string product) =>
        product.Split('_') is ["zarn", "pass", var pass, var ticket, _] ? new(pass, ticket) : null;
}
