namespace Nimbo;

/// <summary>A pass's ticket that is sold for real money. Its product's name tells which, also after a restart.</summary>
public sealed record TicketProduct(string BattlePassID, string TicketID)
{
    public const string Gold = "zarn_pass_season_ticketgold_10";

    /// <summary>Null for any other product.</summary>
    public static TicketProduct? Read(string product) =>
        product.Split('_') is ["zarn", "pass", var pass, var ticket, _] ? new(pass, ticket) : null;
}
