using Nimbo;
using Nimbo.UI;

namespace ZarnStudios;

public sealed partial class UpgradeManager
{
    /// <summary>True while a purchase is running, so that a second tap can't pay twice for one level.</summary>
    [Runtime]
    bool isBuying;

    public static void UpgradeButtonClicked() => Events.Common.PopupPanelShowed.Call(PopupPanel.PopUpEnum.upgrade);

    /// <summary>Buys the offered level for resources and money.</summary>
    public async Task UpgradeConfirmPopupButtonClicked()
    {
        if (isBuying || Offer is not { } offer)
            return;
        var refusal = await Buy(offer, offer.Price);
        if (PopupPanel.Instance.Alive() is not { } popup)
            return;
        popup.categorySTR = offer.Part.Category;
        if (refusal is not null)
        {
            popup.Refuse(refusal);
            return;
        }
        popup.BuyedSuccessUpgrade(); // The pop-up's button reloads the part.
    }

    /// <summary>Buys the shown part's next level for gold, without any resources.</summary>
    /// <returns>False if the purchase was refused.</returns>
    public async Task<bool> InstantUpgradeButtonClicked()
    {
        if (isBuying || Offer is not { } offer)
            return false;
        var refusal = await Buy(offer, offer.InstantPrice);
        if (refusal is not null)
            new PopupViewer().ShowSimplePopup(new("Upgrade Item", refusal));
        Events.UILobby.UpgradeCategorySelected.Call(offer.Part.Category);
        return refusal is null;
    }

    /// <returns>The reason for a refusal, or null on success.</returns>
    async Task<Phrase?> Buy(UpgradeOffer offer, NimboPrice price)
    {
        isBuying = true;
        Events.UILobby.ShowLoadingDataPanel.Call();
        try
        {
            var raised = await this.Ask<NimboRaisePartResult>(done =>
                NimboModule.Get<NimboCraftingModule>().RaisePart(offer.Part.ItemOf(offer.Level, offer.CarItemID), price, done)
            );
            if (!raised.IsSuccess)
                return raised.Error!.ForPlayer;
            Offer = null;
            Events.Common.GetAllUpgradeData.Call(offer.CarItemID, Guid.Empty, 0);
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
}
