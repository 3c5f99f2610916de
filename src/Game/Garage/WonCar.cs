using Nimbo;
using Nimbo.UI;
using PanelEnum = ZarnStudios.GamePlayUIManager.PanelEnum;

namespace ZarnStudios;

/// <summary>
/// A car that came without being bought, out of a box or for a season's last level: it stands in the hall as soon as the player has closed
/// what he won it with. After a drive the page of the rewards brings it.
/// </summary>
public sealed class WonCar : Component
{
    /// <summary>The showroom says a moment after the payment that the car is its own.</summary>
    const float Patience = 0.5f;

    [Runtime]
    NimboInventoryItem? car;

    [Runtime]
    float waited;

    protected override void OnEnabled() => Hear(NimboModule.Get<NimboInventoryModule>().OnItemAdded, item =>
        {
            if (item.Category == "cars")
                (car, waited) = (item, 0f);
        });

    protected override void OnFrame()
    {
        if (car is null || (waited += Time.Delta) < Patience || !IsAtHome)
            return;
        var won = car;
        car = null;
        // The hall may have been opened anew since.
        if (
            CarManager.Instance!.AllInventoryCarItems.Exists(one => one.InstanceID == won.InstanceID)
            || CustomizationManager.Instance!.IsFurnished(won.ItemID)
        )
            return;
        new PopupViewer().ShowLoadingFadePopup();
        CustomizationManager.Instance.BuyedNewCar(won.ItemID);
    }

    /// <summary>On the pages where something can be collected, and with nothing open: the hall begins anew, which would end a room.</summary>
    static bool IsAtHome =>
        GamePlayUIManager.Instance is { IsDestroyed: false, gameStarted: false }
        && GamePlayUIManager.panelEnum is PanelEnum.Garage or PanelEnum.Inventory or PanelEnum.Goals or PanelEnum.Rewards
        && !UIView.HasOpenWindow
        && CustomizationManager.Instance is { IsDestroyed: false, IsGarageReady: true };
}
