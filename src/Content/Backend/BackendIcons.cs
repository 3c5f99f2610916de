using Nimbo;

namespace ZarnContent;

/// <summary>Icons for everything that the backend lists. Paints have none: screens show their color instead.</summary>
static class BackendIcons
{
    static readonly Dictionary<string, Sprite> ByCategory = new()
    {
        ["cars"] = Icons.Car,
        ["decal"] = Icons.Brush,
        ["rims"] = Icons.Tyre,
        ["gen"] = Icons.Person,
        ["hair"] = Icons.Person,
        ["dress"] = Icons.Bag,
        ["pant"] = Icons.Bag,
        ["shoe"] = Icons.Bag,
        ["sock"] = Icons.Bag,
        ["act"] = Icons.Bag,
        ["packs"] = Icons.Gift,
    };

    static readonly Dictionary<string, Sprite> ByMoney = new()
    {
        ["GD"] = MoneyIcons.Gold,
        ["CR"] = MoneyIcons.Cash,
        ["UQ"] = MoneyIcons.Gems,
    };

    static IReadOnlyDictionary<string, CatalogItem> Items => ItemCatalog.Items;

    public static AvatarIcons OfAvatars() => new() { AllSprites = Rows(Avatars.Icons.Select(avatar => (avatar.Id, (Sprite?)avatar.Icon))) };

    public static CalendarIcons OfCalendars() =>
        new() { AllSprites = Rows(RewardCalendars.Ids.Select(id => (id, (Sprite?)Icons.Calendar))) };

    public static TasksIcons OfTasks() =>
        new()
        {
            AllSprites = Rows([
                .. TaskTables.Ids.Select(one => (one.Pool + one.Task, TaskTables.IconOf(one.Task))),
                .. Achievements.AllIcons,
                .. SocialRules.ClanTasks.Tasks!.Select(task => (task.ID, TaskTables.IconOf(task.ID))),
            ]),
        };

    public static EventsIcons OfEvents() =>
        new()
        {
            AllSprites = Rows(ServerEvents.Make().Select(one => (one.Settings.ID, (Sprite?)Icons.Star))),
            Photos = ServerEvents.Photos,
        };

    public static StoreIcons OfStores() =>
        new()
        {
            AllSprites = Rows(
                Shops.Make(Items).SelectMany(store => store.Slots).Select(slot => slot.ItemID).Distinct().Select(id => (id, Of(Items[id])))
            ),
        };

    public static CurrencyIcons OfMoney() =>
        new()
        {
            AllSprites = Rows([
                .. ByMoney.Select(one => (one.Key, (Sprite?)one.Value)),
                .. CurrencyPacks.Make().Select(pack => (pack.ItemId, Of(pack.Bundle!.BundledVirtualCurrencies!))),
            ]),
        };

    /// <summary>Returns the icons of all items, and of the sectors of the wheel.</summary>
    public static ItemsIcons OfItems() =>
        new()
        {
            AllSprites = Rows([
                .. Items.Values.Select(item => (item.ItemId, Of(item))),
                .. Roulette
                    .Make()
                    .Positions.Where(sector => !Items.ContainsKey(sector.ID))
                    .Select(sector => (sector.ID, Of(sector.Reward!.BundledVirtualCurrencies!))),
            ]),
            ShowReal = ShowReal,
        };

    /// <summary>Shows the item's photo or, for paints and skins, a disc of their color. Returns false if there is neither.</summary>
    static bool ShowReal(string id, Image image)
    {
        id = RecipeItems.MadeBy(id);
        var isPhotographed = ItemPhotographs.Show(id, image); // Also cancels the photo that the image was waiting for.
        if (isPhotographed || !Items.TryGetValue(id, out var item) || !HexColorConverter.IsColor(item.Description))
            return isPhotographed;
        image.Sprite = null;
        image.CornerRadius = image.RectOf().Size.X;
        image.Color = HexColorConverter.HexToColorUsingEngine(item.Description);
        return true;
    }

    static Sprite? Of(CatalogItem item)
    {
        var category = item.Tags![0];
        if (category == "recipe")
            return Of(Items[RecipeItems.MadeBy(item.ItemId)]);
        if (category == "boxes")
            return BoxIcons.Of(item.ItemId).Whole;
        if (category == "upgrade")
            return Array.Find(UpgradePart.All, part => part.Prefix == item.ItemId.Split('_')[0])?.Icon;
        if (category.StartsWith("res_", StringComparison.Ordinal))
            return ResourceModels.PictureOf(category["res_".Length..], item.ItemId[^1] - '0');
        return BoosterItems.Effects.TryGetValue(item.ItemId, out var booster)
            ? ByMoney.GetValueOrDefault(booster.Code, Icons.Star)
            : ByCategory.GetValueOrDefault(category) ?? (CarLook.Of(category)?.Part is null ? null : Icons.Wrench);
    }

    static Sprite? Of(Dictionary<string, uint> money) => ByMoney[money.Keys.First()];

    static List<IconData> Rows(IEnumerable<(string Id, Sprite? Icon)> icons) =>
        [.. icons.Where(one => one.Icon is not null).Select(one => new IconData { ID = one.Id, Sprite = one.Icon })];
}
