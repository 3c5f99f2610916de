using Nimbo;

namespace ZarnStudios;

public sealed partial class TutorialPanel
{
    /// <summary>The one that is proposed. Any other will do.</summary>
    const string SecondCar = "car2";

    static ShowroomPanel? Showroom => ShowroomPanel.Instance.Alive();

    void GoToShowroom()
    {
        Popups.ShowLoadingPopup();
        Game.Current.Scenes.LoadAsync(GaragePanel.ShowRoomScene);
    }

    /// <summary>However he has come to his second car.</summary>
    void ItemAdded(NimboInventoryItem item)
    {
        if (item.Category == CarManager.CarsCategory && Level == TutorialLevel.Showroom)
            EndShopping();
    }

    void EndShopping()
    {
        Level = TutorialLevel.CarBought;
        EndStep();
    }

    async Task ShowCar()
    {
        if (CarManager.Instance.Alive()?.AllInventoryCarItems.Count > 1)
        {
            EndShopping();
            return;
        }
        Say("SO MANY CARS", "Cash buys nearly all of them.", stepsAside: true);
        var first = Showroom?.itemID;
        // Who looks round by himself isn't led away.
        if (await StaysFor(2000) && Showroom?.itemID == first)
            Events.UILobby.ShowRoomCarSelected.Call(SecondCar);
        if (await StaysFor(3000))
            Events.UITutorial.ShowTutorial.Call(11);
    }

    /// <summary>Who can't pay it is told so, and the lesson ends.</summary>
    void ProposeCar()
    {
        if (ShowroomPanel.CanPay(SecondCar))
            Ask(
                "THIS ONE",
                "Quick, light and within your means.",
                "CONTINUE",
                SecondCar,
                () =>
                {
                    if (Showroom?.itemID != SecondCar)
                        Events.UILobby.ShowRoomCarSelected.Call(SecondCar);
                    Events.UITutorial.ShowTutorial.Call(12);
                },
                stepsAside: true
            );
        else
            Ask("Not enough cash", "Win some more races, then this car can be yours.", "OK", SecondCar, LaterClicked, stepsAside: true);
    }

    /// <summary>The page's own button: what he sees is what he buys. Where that can't be bought, the lesson's car is shown again.</summary>
    void BuyShownCar()
    {
        if (Showroom is not { buyCarButton: { IsInteractable: true } buy })
            Events.UITutorial.ShowTutorial.Call(11);
        else
        {
            buy.Click();
            Events.UITutorial.ShowTutorial.Call(12); // For whoever says no to the question.
        }
    }
}
