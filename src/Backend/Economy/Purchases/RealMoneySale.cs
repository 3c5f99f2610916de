namespace Nimbo;

/// <summary>
/// Registers everything that costs real money with the purchase service: packs of game currency, and the battle pass's gold ticket.
/// </summary>
public static class RealMoneySale
{
    /// <summary>
    /// Initializes the purchase service unless it has its prices already. Each visit to a shop calls this, so a failed attempt is repeated.
    /// </summary>
    public static void Open()
    {
        var service = Game.Current.Outside.Purchases;
        if (service.Prices is null)
            NimboModule
                .Get<NimboCurrencyModule>()
                .GetCurrenciesPacks(answer =>
                {
                    if (answer.IsSuccess && service.Prices is null)
                        service.Initialize([.. answer.Packs.Select(static pack => pack.ID), TicketProduct.Gold]);
                });
    }
}
