using Microsoft.Data.Sqlite;
using Nimbo;
using Nimbo.UI;

namespace ContentTests;

/// <summary>A player buys everything in sight, on a fast or slow connection, and presses keys before the purchase is complete.</summary>
public sealed class ImpatientBuyerTests : IDisposable
{
    /// <summary>One in each shop. After a change to the shops, it's worth trying a hundred.</summary>
    const int Purchases = 8;

    const int TriesForOne = 4;

    static readonly float[] Latencies = [0f, 0.3f, 1.5f];

    /// <summary>For each shop: the widgets that lead to it, the items for sale, and the widgets that then pay for one.</summary>
    static readonly (string[] Way, Func<IEnumerable<string>> Things, string[] Payment)[] Shops =
    [
        (["SHOWROOM"], static () => NamesOf<ShopCarButtonPrefab>(static car => car.locked), ["BUY", "Confirm"]),
        (["CUSTOMIZE"], static () => NamesOf<CustomizePrefab>(static part => !part._owned), ["BUY", "Confirm"]),
        (["UPGRADE", "Store of parts"], StoreItems, []),
        (
            ["UPGRADE", "Store of parts", "Boxes"],
            static () => StoreItems().Where(static ware => ware.StartsWith("box_", StringComparison.Ordinal)),
            []
        ),
        (["Tiles/INVENTORY", "CLOTHES", "Clothes store"], StoreItems, []),
        (["Tiles/REWARDS", "Ways/WORKSHOP", "Recipes for sale"], StoreItems, []),
        (
            ["Tiles/REWARDS"],
            static () => NamesOf<SpecialOfferFrame>(static _ => true).Select(static offer => $"Offers/{offer}/Ground"),
            ["Prices/Price(Clone)"]
        ),
        (
            ["Tiles/REWARDS", "Seasons/season/Ground", "Window/Tabs/Tickets"],
            static () => NamesOf<TicketSlot>(static _ => true).Select(static ticket => ticket + "/Ground/Buy"),
            []
        ),
    ];

    readonly SignInGame game;
    readonly Random random = new(56);
    readonly List<string> pressed = [];

    public ImpatientBuyerTests()
    {
        game = new();
        Assert.True(game.Until(() => game.IsGarageReady, 20f));
    }

    public void Dispose() => game.Dispose();

    static IEnumerable<string> NamesOf<T>(Func<T, bool> isForSale)
        where T : Component => SceneObject.FindAll<T>().Where(isForSale).Select(static one => one.Name);

    static IEnumerable<string> StoreItems() =>
        SceneObject
            .FindAll<StoreItem>()
            .SelectMany(static ware => ware.Item.Prices!.Keys.Select(code => $"{ware.Name}/Ground/Prices/{code}"));

    [Fact]
    public void Keys_pressed_during_a_purchase_lose_nothing()
    {
        for (var tries = 0; Count("SELECT COUNT(*) FROM ledger WHERE kind = 'money' AND reason = 'PurchaseItem'") < Purchases; tries++)
        {
            Assert.InRange(tries, 0, Purchases * TriesForOne);
            var shop = Shops[tries % Shops.Length];
            pressed.Clear();
            if (tries > 0 && shop == Shops[0])
                game.Game.Clock.Shift += TimeSpan.FromDays(1); // New offers, and new limits.
            TopUpMoney();
            ServiceClient.Current.LatencySeconds = Latencies[random.Next(Latencies.Length)];
            Buy(shop.Way, shop.Things, shop.Payment);
            Assert.True(GoHome(), $"No way home after {string.Join(", ", pressed)}.");
            ServiceClient.Current.LatencySeconds = 0f;
            game.Seconds(2f);
            CheckLedger();
        }
    }

    void Buy(string[] way, Func<IEnumerable<string>> things, string[] payment)
    {
        foreach (var step in way)
            if (!Click(step))
                return;
        string[] forSale = [];
        for (var tries = 0; tries < 4 && !game.Until(() => (forSale = [.. things().Where(game.CanClick)]).Length > 0, 2f); tries++)
            foreach (var list in SceneObject.FindAll<ScrollView>())
                list.NormalizedPosition = new(random.NextSingle(), random.NextSingle());
        if (forSale.Length == 0 || !Click(forSale[random.Next(forSale.Length)]))
            return;
        foreach (var step in payment)
            if (!Click(step))
                return;
        PressKeys(random.NextSingle() * 3f);
    }

    bool Click(string widget)
    {
        if (!game.Until(() => game.CanClick(widget), 8f))
            return false;
        game.Seconds(0.4f);
        if (!game.CanClick(widget))
            return false;
        pressed.Add(widget);
        game.Click(widget);
        return true;
    }

    /// <summary>Presses Escape and Enter at random. Stops in the garage, where Enter would lead away from the shops.</summary>
    void PressKeys(float seconds)
    {
        for (var until = Time.UnscaledNow + seconds; Time.UnscaledNow < until; )
        {
            game.Frames(random.Next(1, 40));
            if (IsHome)
                return;
            Tap(random.Next(2) == 0 ? Key.Escape : Key.Enter);
        }
    }

    void Tap(Key key)
    {
        pressed.Add(key.ToString());
        game.Game.Input.Set(key, true);
        game.Frames(2);
        game.Game.Input.Set(key, false);
        game.Frame();
    }

    bool IsHome => game.IsInGarage && game.IsGarageReady && game.CanClick("Garage/RACE");

    bool GoHome()
    {
        for (var tries = 0; tries < 60 && !IsHome; tries++)
        {
            Tap(tries % 8 == 7 ? Key.Enter : Key.Escape);
            game.Seconds(0.7f);
        }
        return IsHome;
    }

    void TopUpMoney()
    {
        var money = NimboModule.Get<NimboCurrencyModule>();
        foreach (var (code, amount) in new[] { ("CR", 1_000_000), ("GD", 10_000) })
            if (money.GetFromCache(code).Value < amount)
                money.AddCurrencyToProfile(code, amount, null);
        game.Seconds(0.3f);
    }

    // ---- The service's ledger ----

    void CheckLedger()
    {
        const string me = "player IN (SELECT player FROM identities)";
        var after = $"After {string.Join(", ", pressed)}: ";
        Assert.True(
            Count(
                $"""
                SELECT COUNT(*) FROM balances b WHERE {me} AND amount <> start
                    + (SELECT COALESCE(SUM(change), 0) FROM ledger l WHERE l.player = b.player AND kind = 'money' AND what = code)
                """
            ) == 0,
            after + "a balance isn't its start and the ledger's lines."
        );
        // Each payment must be followed directly by what it paid for.
        Assert.True(
            Count(
                $"""
                SELECT COUNT(*) FROM ledger p WHERE {me} AND kind = 'money' AND reason = 'PurchaseItem' AND change < 0
                    AND NOT EXISTS (SELECT 1 FROM ledger g
                        WHERE g.player = p.player AND g.number = p.number + 1 AND g.reason = p.reason AND g.change > 0)
                """
            ) == 0,
            after + "a payment has brought nothing."
        );
        Assert.True(
            Count(
                $"""
                SELECT COUNT(*) FROM (SELECT what, SUM(change) AS had, player FROM ledger WHERE {me} AND kind = 'item' GROUP BY player, what) l
                    WHERE had <> (SELECT COALESCE(SUM(COALESCE(json_extract(record, '$.RemainingUses'), 1)), 0) FROM items i
                        WHERE i.player = l.player AND i.item = l.what)
                """
            ) == 0,
            after + "the player hasn't what the ledger says."
        );
        foreach (var code in (string[])["CR", "GD"])
            Assert.Equal(
                Count($"SELECT amount FROM balances WHERE {me} AND code = '{code}'"),
                NimboModule.Get<NimboCurrencyModule>().GetFromCache(code).Value
            );
        // Tickets belong to the season, not to the inventory.
        var inventory = NimboModule.Get<NimboInventoryModule>();
        var shown = inventory.InventoryCache.Keys.Concat(inventory.LootBoxCache.Keys).ToHashSet();
        Assert.True(
            Read($"SELECT instance FROM items WHERE {me} AND json_extract(record, '$.CatalogVersion') = 'NimboItems'")
                .TrueForAll(one => shown.Contains((string)one)),
            after + "the game doesn't show all that the player owns."
        );
    }

    long Count(string query) => (long)Read(query)[0];

    List<object> Read(string query)
    {
        using var database = new SqliteConnection($"Data Source={Path.Combine(game.Folder, "backend.db")};Pooling=False");
        database.Open();
        using var command = new SqliteCommand(query, database);
        using var rows = command.ExecuteReader();
        var all = new List<object>();
        while (rows.Read())
            all.Add(rows.GetValue(0));
        return all;
    }
}
