using Nimbo;
using Rigwork.Core;

namespace ContentTests;

/// <summary>Upgrades cost parts and money, once for each level, and the car gets what was promised.</summary>
public sealed class UpgradeTests : IDisposable
{
    const string Car = "car16";

    readonly string folder = Directory.CreateTempSubdirectory("upgrade-").FullName;
    SignInGame game;

    public UpgradeTests()
    {
        game = new(folder);
        Assert.True(game.Until(() => game.IsGarageReady, 20f));
    }

    public void Dispose()
    {
        game.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    static UpgradeManager Rules => UpgradeManager.Instance!;
    static int Cash => NimboModule.Get<NimboCurrencyModule>().GetFromCache("CR").Value;
    static int Parts => NimboModule.Get<NimboInventoryModule>().InventoryCache.Values.Count(item => item.ItemID.StartsWith("eng2"));
    static int Rating => CarManager.Instance!.currentCarProperties!._carData.ppBase;

    /// <summary>Opens the upgrade page with enough money, and twice the parts that the engine's first upgrade needs.</summary>
    UpgradeOffer OpenEngine()
    {
        game.TakeCalls();
        NimboModule.Get<NimboCurrencyModule>().AddCurrencyToProfile("CR", 5000, null);
        var done = false;
        NimboModule.Get<NimboItemsModule>().GrantItems(["eng21", "eng21", "eng21", "eng21", "eng22", "eng22"], _ => done = true);
        Assert.True(game.Until(() => done, 3f));
        game.Click("UPGRADE");
        Assert.True(game.Until(() => Rules.Offer is { HasResources: true }, 5f));
        return Rules.Offer!;
    }

    void Confirm()
    {
        game.Click("Upgrade part");
        game.Seconds(0.5f);
        PopupPanel.Instance!.ConfirmButtonClicked();
        PopupPanel.Instance.ConfirmButtonClicked();
        game.Seconds(3f);
    }

    [Fact]
    public void A_double_tap_upgrades_the_engine_once()
    {
        var offer = OpenEngine();
        var (cash, rating, resources) = (Cash, Rating, Parts - offer.Needs.Sum(need => need.Count));
        Confirm();
        game.Click("Continue");
        Assert.True(game.Until(() => Rules.Levels[0] == 1, 5f));
        Assert.Equal((cash - offer.Price.CurrencyValue, rating + 25, resources), (Cash, Rating, Parts));

        // The inventory shows the new rating, too.
        foreach (var button in (string[])["Back", "Tiles/INVENTORY", Car, "VIEW"])
        {
            Assert.True(game.Until(() => game.CanClick(button), 5f), button);
            game.Click(button);
        }
        Assert.True(
            game.Until(() => SceneObject.FindAll<InventoryShowPanel>().Single().pointText.Text == $"PP {(rating + 25).Localized()}", 5f)
        );
        game.Click("Back"); // From the car's details to all cars, not to the garage.
        Assert.True(game.Until(() => game.CanClick(Car), 1f));
    }

    [Fact]
    public void After_an_upgrade_whose_response_was_lost_the_page_offers_the_next_level()
    {
        OpenEngine();
        game.Click("Upgrade part");
        game.Seconds(0.5f);
        ServiceClient.Current.LatencySeconds = 0.5f;
        game.Click("Confirm");
        ServiceClient.Current.IsCutOff = true;
        Assert.True(game.Until(() => game.CanClick("Cancel"), 20f));
        ServiceClient.Current.IsCutOff = false;
        game.Click("Cancel");
        Assert.True(game.Until(static () => Rules.Offer?.Level == 2, 10f));
    }

    /// <summary>The player can still select cars in the garage while the upgrade page is open.</summary>
    [Fact]
    public void Selecting_another_car_offers_its_upgrades()
    {
        OpenEngine();
        NimboModule.Get<NimboItemsModule>().GrantItems(["car2"], null);
        game.Seconds(1f);
        game.Click("Back");
        Assert.True(game.Until(() => game.IsGarageReady && CarManager.Instance!._carPropertiesList.Count == 2, 20f));
        game.Click("UPGRADE");
        Assert.True(game.Until(() => Rules.Offer?.CarItemID == Car, 5f));
        Events.UILobby.GarageCarSelected.Call(1);
        game.Frames(2);
        Assert.Null(Rules.Offer);
        Assert.True(game.Until(() => Rules.Offer?.CarItemID == "car2", 5f));

        // A player who has moved on to the showroom before the response arrives sees no error.
        ServiceClient.Current.LatencySeconds = 1f;
        game.Click("NITRO");
        game.Click("Back");
        game.Seconds(0.5f);
        game.Click("SHOWROOM");
        game.Seconds(5f);
        Assert.False(game.CanClick("Message(Clone)/Veil/Window/Buttons/OK"));
    }

    [Fact]
    public void When_the_service_fails_nothing_is_lost()
    {
        OpenEngine();
        var cash = Cash;
        ServiceClient.Current.FailNext("ExecuteCloudScript");
        Confirm();
        Assert.Equal((cash, 6), (Cash, Parts));
        Events.UILobby.UpgradeCategorySelected.Call("engine");
        game.Seconds(2f);
        Assert.Equal(0, Rules.Levels[0]);
    }

    [Fact]
    public void Closing_the_game_while_paying_loses_nothing()
    {
        var offer = OpenEngine();
        var (cash, resources) = (Cash, Parts);
        ServiceClient.Current.LatencySeconds = 1f;
        game.Click("Upgrade part");
        game.Seconds(0.5f);
        PopupPanel.Instance!.ConfirmButtonClicked();
        game.Seconds(1.5f);
        game.Dispose();

        game = new(folder);
        Assert.True(game.Until(() => game.IsGarageReady, 20f));
        game.Click("UPGRADE");
        Assert.True(game.Until(() => Rules.Offer is not null, 5f));
        var level = Rules.Levels[0];
        Assert.Equal((cash - level * offer.Price.CurrencyValue, resources - level * offer.Needs.Sum(need => need.Count)), (Cash, Parts));
    }

    [Fact]
    public void A_driven_car_performs_as_promised_with_and_without_upgrades()
    {
        game.TakeCalls();
        foreach (var id in (string[])[Car, "car2", "car34"])
        {
            var sold = CarTemplates.ForItem(id)!.GetComponent<Vehicle>()!;
            var car = SceneObject.Instantiate(CarTemplates.ForItem(id)!, new(0f, -50f, 0f), System.Numerics.Quaternion.Identity);
            var vehicle = car.GetComponent<Vehicle>()!;
            vehicle.Enabled = false;
            UpgradeManager.Apply(id, new int[5], car);
            Assert.Equal(FiguresOf(sold), FiguresOf(vehicle));

            UpgradeManager.Apply(id, [3, 5, 1, 5, 2], car);
            var promised = CarStats.Of(id, [3, 5, 1, 5, 2])!.Value;
            Assert.InRange(vehicle.Behaviour.Power, promised.Power - 1f, promised.Power + 1.5f);
            Assert.Equal(1.1f, vehicle.Wheels[0].Instance!.grip, 0.001f);
            Assert.True(vehicle.Transmission.ShiftDelay < sold.Transmission.ShiftDelay);
            Assert.True(vehicle.Behaviour.useNOS);
            SceneObject.Destroy(car);
        }

        static (int, int, float, float, float, float) FiguresOf(Vehicle car) =>
            (
                (int)MathF.Round(car.Behaviour.Power),
                (int)MathF.Round(car.Behaviour.Torque),
                car.Wheels[^1].Instance!.grip,
                car.Behaviour.FrontBrakes.Pressure,
                car.Transmission.ShiftDelay,
                car.Behaviour.NOSBoost
            );
    }
}
