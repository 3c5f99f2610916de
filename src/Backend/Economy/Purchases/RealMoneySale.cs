namespace Nimbo;

/// <summary>All that is sold for real money: packs of game money, and the gold ticket.</summary>
public static class RealMoneySale
{
    /// <summary>The outside service is started once a run; before that each visit of a shop tries it again.</summary>
    public static void Open()
    {
        var service = Game.Current.Outside.Purchases;
        if (service.Prices is null)
            NimboModule
                .Get<NimboCurrencyModule>()
                .GetCurrenciesPacks(answer =>
                {
                    if (answer.IsSuccess && service.Prices is null)
                        service.Initialise([.. answer.Packs.Select(static pack => pack.ID), TicketProduct.Gold]);
                });
    }
}
