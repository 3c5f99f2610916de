using Nimbo;

namespace ZarnStudios;

public sealed partial class TutorialPanel
{
    void GoToShowroom()
    {
        Popups.ShowLoadingPopup();
        Game.Current.Scenes.LoadAsync(GaragePanel.ShowRoomScene);
    }

    async Task ShowCar()
    {
        Say("SO MANY CARS", "Cash buys nearly all of them.", stepsAside: true);
        if (await StaysFor(2000)) Events.UILobby.ShowRoomCarSelected.Call(SecondCar);
        if (await StaysFor(3000)) Events.UITutorial.ShowTutorial.Call(11);
    }

    /// <summary>Who owns it already goes on; who can't pay it is told so, and the lesson ends.</summary>
    void BuyCar()
    {
        if (NimboModule.Get<NimboInventoryModule>().InventoryCache.Values.Any(static item => item.ItemID == SecondCar))
        {
            Level = TutorialLevel.CarBought;
            LeaveShowroom();
            return;
        }
        var price = NimboModule.Get<NimboItemsModule>().GetFromCache(SecondCar)?.Prices?.GetValueOrDefault("CR") ?? 0;
        if (NimboModule.Get<NimboCurrencyModule>().GetFromCache("CR").Value < price)
        {
            Level = TutorialLevel.Over;
            Popups.ShowSimplePopup(new("Not enough cash", "Win some more races, then this car can be yours.", LeaveShowroom));
            return;
        }
        Events.UILobby.BuyCar.Call(SecondCar);
        Level = TutorialLevel.CarBought;
        if (PopupPanel.Instance) PopupPanel.Instance.ConfirmButtonClicked();
    }

    static void LeaveShowroom()
    {
        if (TopPanel.Instance) TopPanel.Instance.BackButtonClicked();
    }
}
