using Nimbo;
using Nimbo.UI;

namespace ZarnStudios;

/// <summary>
/// Brings a car that the player has won into the garage, as soon as all windows are closed. Handles cars from boxes and from a season's
/// last level; after a drive, the reward page does this instead.
/// </summary>
public sealed class WonCar : Component
{
    /// <summary>
    /// Seconds to wait after a car is added before it counts as won. Purchased cars are added, too, but the showroom claims them within
    /// this time.
    /// </summary>
    const float DelaySeconds = 0.5f;

    [Runtime]
    NimboInventoryItem? car;

    [Runtime]
    float waited;

    protected override void OnEnabled() => Hear(NimboModule.Get<NimboInventoryModule>().OnItemAdded, item =>
        {
            if (item.Category == "cars")
            {
                car = item;
                waited = 0f;
            }
        });

    protected override void OnFrame()
    {
        if (car is null || (waited += Time.Delta) < DelaySeconds || !QuietMoment.IsNow)
            return;
        var won = car;
        car = null;
        // The garage may have been reloaded since.
        if (
            CarManager.Instance!.AllInventoryCarItems.Exists(one => one.InstanceID == won.InstanceID)
            || CustomizationManager.Instance!.HasStockItems(won.ItemID)
        )
            return;
        new PopupViewer().ShowLoadingFadePopup();
        CustomizationManager.Instance.BuyedNewCar(won.ItemID);
    }
}
