using Nimbo;
using Nimbo.UI;

namespace ZarnStudios;

/// <summary>Credits what the player has bought with real money, whatever page is open.</summary>
public sealed class PaidProducts : Component
{
    static IInAppPurchases Service => Game.Current.Outside.Purchases;

    protected override void OnEnabled() => Service.Paid += Credit;

    protected override void OnDisabled() => Service.Paid -= Credit;

    /// <summary>Credits a purchase before confirming it. The service reports unconfirmed purchases again.</summary>
    static async void Credit(PaidProduct purchase)
    {
        if (!Service.IsGenuine(purchase))
        {
            Log.Error($"The receipt for {purchase.Product} isn't genuine.");
            return;
        }
        var show = TicketProduct.Read(purchase.Product) is { } ticket ? await GiveTicket(ticket) : await GiveMoney(purchase.Product);
        Service.Confirm(purchase);
        show();
    }

    /// <summary>Credits a pack of money. Returns an action that shows it to the player.</summary>
    static async Task<Action> GiveMoney(string pack)
    {
        var answer = await Insist<NimboGrandPackResult>(done => NimboModule.Get<NimboCurrencyModule>().GrantCurrencyPack(pack, done));
        return () =>
        {
            if (GamePlayUIManager.Instance.Alive()?.genericRewardPanel.Alive() is not { } rewards)
                return;
            var (code, amount) = answer.GrantedCurrencies.First();
            rewards.Show();
            rewards.InitStorePrefab(code, (int)amount);
        };
    }

    /// <summary>Grants a ticket. It counts as success if the player already owns it, because an earlier attempt may have worked.</summary>
    static async Task<Action> GiveTicket(TicketProduct ticket)
    {
        await Insist<NimboGrantTicketResult>(
            done => NimboModule.Get<NimboBattlePassModule>().GrantTicket(ticket.BattlePassID, ticket.TicketID, done),
            ErrorCode.ALREADY_PURCHASED
        );
        return static () =>
            new PopupViewer().ShowSimplePopup(new("Success Purchase", "Congratulations! you have successfully purchased a ticket."));
    }

    /// <summary>
    /// Repeats a call until it succeeds, because the player has paid. No component owns the call, so its response counts even if this
    /// component has been destroyed.
    /// </summary>
    static async Task<T> Insist<T>(Action<Action<T>> give, ErrorCode? done = null)
        where T : NimboBaseResult
    {
        while (true)
        {
            var answer = await BackendTasks.Call(give);
            if (answer.IsSuccess || done is not null && answer.Error?.NimboCode == done)
            {
                BackendRetry.CloseMessage();
                return answer;
            }
            await BackendRetry.AskToRetry(error: answer.Error);
        }
    }
}
