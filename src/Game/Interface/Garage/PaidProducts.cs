using Nimbo;
using Nimbo.UI;

namespace ZarnStudios;

/// <summary>Credits what was bought for real money, whatever page is open by then.</summary>
public sealed class PaidProducts : Component
{
    static IInAppPurchases Service => Game.Current.Outside.Purchases;

    protected override void OnEnabled() => Service.Paid += Credit;

    protected override void OnDisabled() => Service.Paid -= Credit;

    /// <summary>Only what is credited is confirmed: the service tells the rest again.</summary>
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

    /// <summary>Answers how the player is told.</summary>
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

    /// <summary>Who has it already got it by an earlier try, whose answer was lost.</summary>
    static async Task<Action> GiveTicket(TicketProduct ticket)
    {
        await Insist<NimboGrantTicketResult>(
            done => NimboModule.Get<NimboBattlePassModule>().GrantTicket(ticket.BattlePassID, ticket.TicketID, done),
            ErrorCode.ALREADY_PURCHASED
        );
        return static () =>
            new PopupViewer().ShowSimplePopup(new("Success Purchase", "Congratulations! you have successfully purchased a ticket."));
    }

    /// <summary>He has paid. No owner waits: the answer counts also when a reset comes between.</summary>
    static async Task<T> Insist<T>(Action<Action<T>> give, ErrorCode? done = null)
        where T : NimboBaseResult
    {
        while (true)
        {
            var answer = await BackendAnswer.Of(give);
            if (answer.IsSuccess || done is not null && answer.Error?.NimboCode == done)
                return answer;
            await Insistence.ToldToRetry();
        }
    }
}
