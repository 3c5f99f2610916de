using Nimbo;
using Nimbo.UI;

namespace ZarnStudios;

public sealed partial class UpgradeManager
{
    /// <summary>A purchase runs: a second tap must not pay twice for one level.</summary>
    [Runtime] bool isBuying;

    public static void UpgradeButtonClicked() => Events.Common.PopupPanelShowed.Call(PopupPanel.PopUpEnum.upgrade);

    /// <summary>The player wants it, for resources and their price.</summary>
    public async void UpgradeConfirmPopupButtonClicked()
    {
        if (isBuying || Offer is not { } offer) return;
        var refusal = await Buy(offer, offer.Price, [.. offer.Needs.SelectMany(static need => need.Owned.Take(need.Count))]);
        if (PopupPanel.Instance.Alive() is not { } popup) return;
        if (refusal is not null)
        {
            popup.Refuse(refusal);
            return;
        }
        popup.categorySTR = offer.Part.Category;
        popup.BuyedSuccessUpgrade(); // Its button looks at the part anew.
    }

    /// <summary>Raises the shown part for gold, without any resources.</summary>
    public async void InstantUpgradeButtonClicked()
    {
        if (isBuying || Offer is not { } offer) return;
        var refusal = await Buy(offer, offer.InstantPrice, []);
        if (refusal is not null) new PopupViewer().ShowSimplePopup(new("Upgrade Item", refusal));
        Events.UILobby.UpgradeCategorySelected.Call(offer.Part.Category);
    }

    /// <returns>Why it was refused.</returns>
    async Task<Phrase?> Buy(UpgradeOffer offer, NimboPrice price, string[] resources)
    {
        isBuying = true;
        Events.UILobby.ShowLoadingDataPanel.Call();
        try
        {
            if (resources.Length > 0)
            {
                var taken = await this.Ask<NimboRemoveItemsResult>(done => Inventory.RemoveInventoryItems(resources, done));
                if (!taken.IsSuccess) return taken.Error!.ForPlayer;
            }
            var paid = await this.Ask<NimboUpdateCurrencyResult>(done =>
                NimboModule.Get<NimboCurrencyModule>().SubtractCurrencyFromProfile(price.CurrencyID, price.CurrencyValue, done));
            if (!paid.IsSuccess)
            {
                if (resources.Length > 0) await GiveBack(offer);
                return paid.Error!.ForPlayer;
            }
            while (!await Save(offer)) await Insistence.ToldToRetry(); // He has paid.
            Offer = null;
            Events.Sound.Upgraded.Call();
            Events.Analytics.Upgraded.Call(offer.CarItemID, offer.Part.Category, offer.Level.ToString());
            return null;
        }
        finally
        {
            isBuying = false;
            Events.UILobby.HideLoadingDataPanel.Call();
        }
    }

    Task GiveBack(UpgradeOffer offer)
    {
        string[] items = [.. offer.Needs.SelectMany(static need => Enumerable.Repeat(need.ItemID, need.Count))];
        return this.Insist<NimboGrantItemsResult>(done => NimboModule.Get<NimboItemsModule>().GrantItems(items, done));
    }

    /// <summary>The save tells by its value that it has succeeded.</summary>
    async Task<bool> Save(UpgradeOffer offer)
    {
        const float longestSeconds = 1.8f;
        offer.Part.Save.Call(offer.CarItemID, offer.Level.ToString(), Guid.Empty, 0);
        return await Delay.Until(() => TitleDataManager.Instance.Alive() is { } save && offer.Part.LevelOf(save) == offer.Level,
            longestSeconds, this);
    }
}
