using Nimbo;

namespace ZarnTests;

public class GoodsTests
{
    [Fact]
    public void Money_is_right_in_answer_cache_and_after_a_restart()
    {
        var folder = Directory.CreateTempSubdirectory("backend").FullName;
        using (var game = new BackendGame(folder))
        {
            game.SignIn();
            var money = NimboModule.Get<NimboCurrencyModule>();
            Assert.Equal(["GD", "CR", "UQ"], money.CacheCurrencies.Keys);
            var events = new List<int>();
            money.OnCurrencyUpdated.AddListener(currency => events.Add(currency.Value));

            Assert.Equal(
                600,
                game.Ask<NimboUpdateCurrencyResult>(r => money.SubtractCurrencyFromProfile("GD", 400, r)).UpdatedCurrency!.Value
            );
            var refused = game.Ask<NimboUpdateCurrencyResult>(r => money.SubtractCurrencyFromProfile("GD", 700, r));
            Assert.Equal((false, ErrorCode.INSUFFICIENT_FUNDS), (refused.IsSuccess, refused.Error!.NimboCode));
            Assert.False(game.Ask<NimboUpdateCurrencyResult>(r => money.AddCurrencyToProfile("GD", -5, r)).IsSuccess);

            Assert.Equal(600, money.GetFromCache("GD").Value);
            Assert.Equal([600, 600], events);
        }
        using (var game = new BackendGame(folder))
        {
            game.SignIn();
            Assert.Equal(600, NimboModule.Get<NimboCurrencyModule>().GetFromCache("GD").Value);
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void After_a_refusal_without_a_connection_the_balance_is_fetched_until_it_is_true()
    {
        using var game = new BackendGame();
        var player = game.SignIn().ProfileID;
        var money = NimboModule.Get<NimboCurrencyModule>();
        // Simulates a change on another device, which this device isn't told about.
        game.Call<FunctionChangeCurrencyResult>(
            AzureFunctions.AddProfileVirtualCurrency,
            new FunctionChangeCurrencyRequest
            {
                ProfileID = player,
                Code = "GD",
                Amount = 7,
            }
        );
        Assert.Equal(1000, money.GetFromCache("GD").Value);
        game.Ask<NimboUpdateCurrencyResult>(r =>
        {
            money.SubtractCurrencyFromProfile("GD", 5000, r);
            ServiceClient.Current.IsCutOff = true;
        });
        game.Seconds(5f);
        ServiceClient.Current.IsCutOff = false;
        Assert.True(game.Until(() => money.GetFromCache("GD").Value == 1007, 10f));
    }

    /// <summary>A change inside a text isn't noticed when the file is checked.</summary>
    [Theory]
    [InlineData("'}' || substr(record, 2)")] // No JSON.
    [InlineData("replace(record, '20', '2x')")] // No dates.
    public void Damaged_records_do_not_lock_the_player_out(string damaged)
    {
        using var game = EconomyGame.Start();
        game.Give("car");
        game.Execute($"UPDATE items SET record = {damaged}; UPDATE states SET record = {damaged}; UPDATE letters SET record = {damaged}");
        BackendGame.Auth.Logout(null);
        Assert.Null(game.SignIn().Error?.Message);
        Assert.Equal(["car"], game.Owned());
        Assert.True(game.Ask<NimboBadgeResult>(NimboModule.Get<NimboNotificationModule>().GetNotificationBadge).IsSuccess);
    }

    [Fact]
    public void A_granted_item_is_owned_cached_and_can_be_equipped()
    {
        using var game = new BackendGame();
        game.SignIn();
        var inventory = NimboModule.Get<NimboInventoryModule>();
        var granted = Assert.Single(
            game.Ask<NimboGrantItemsResult>(r => NimboModule.Get<NimboItemsModule>().GrantItem("car16", r)).GrantedInstances
        );
        Assert.Equal((PurchaseType.GRANTED, "cars"), (granted.PurchaseAction, inventory.InventoryCache[granted.InstanceID].Category));

        Assert.True(game.Ask<NimboChangeEquipStateResult>(r => inventory.EquipItem(granted.InstanceID, r)).InventoryItem!.Equipped);
        Assert.True(
            Assert.Single(game.Ask<NimboGetInventoryResult>(r => inventory.GetInventoryByCategory("cars", r)).NimboInstances).Equipped
        );
        Assert.False(game.Ask<NimboGrantItemsResult>(r => NimboModule.Get<NimboItemsModule>().GrantItem("car99", r)).IsSuccess);
    }
}
