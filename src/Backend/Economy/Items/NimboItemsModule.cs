/*
 * Keeps the parsed catalog, its lookup by ID and the tables that items are built from. Init
 * fetches the modules it depends on and listens for sign-in. The tables must be set through
 * ParseMetaData before OnLogin loads the catalog and categories, and FetchAll follows the same
 * order. Missing parts of an answer leave the cached ones in place, and logout empties everything
 * but the tables.
 */
namespace Nimbo;

/// <summary>Loads the item catalog, usually at sign-in. Other modules only read it.</summary>
public sealed partial class NimboItemsModule : NimboModule, INimboItems
{
    /// <summary>
    /// The keys must match those in the answer exactly, odd spelling included. A key that isn't
    /// found leaves its list as it was.
    /// </summary>
    const string ItemCategoriesKey = "NimboCategories";
    const string PackCategoriesKey = "NimboPackCategories";
    const string LootboxCategoriesKey = "NimboLutBoxesCategories";

    /// <summary>
    /// Set in Init, so nothing that uses these four may run earlier.
    /// </summary>
    FabItems FabItems = null!;
    IAuth Auth = null!;
    IProfile Profile = null!;
    INimboInAppPurchase InAppPurchase = null!;

    public Signal<NimboPurchaseItemWithCurrencyResult> OnItemPurchased { get; } = new();
    public Signal<NimboPurchaseItemWithRealMoneyResult> OnItemPurchasedWithRealMoney { get; } = new();
    public Signal<NimboGrantItemsResult> OnItemGranted { get; } = new();

    /// <summary>
    /// Loading assigns new lists instead of refilling the old ones. Code that holds on to a list
    /// keeps the earlier catalog.
    /// </summary>
    public List<NimboItem> AllItems { get; private set; } = [];
    public List<NimboItemPack> AllPacks { get; private set; } = [];
    public List<NimboLootbox> AllLootboxes { get; private set; } = [];
    public NimboRecipeContainer Recipes { get; private set; } = new();
    public NimboLootboxTable LootboxTable { get; private set; } = new();
    public NimboItemUpgradesContainer Upgrades { get; private set; } = new();
    /// <summary>
    /// Holds items, packs and lootboxes together, so that a purchase can find its item without
    /// knowing the type.
    /// </summary>
    public Dictionary<string, NimboBaseItem> ItemsDictionary { get; private set; } = [];
    public string[] ItemCategories { get; private set; } = [];
    public string[] PackCategories { get; private set; } = [];
    public string[] LootboxCategories { get; private set; } = [];

    protected override void Init()
    {
        FabItems = FabExecuter.Get<FabItems>();
        Auth = Get<NimboAuthModule>();
        Profile = Get<NimboProfileModule>();
        InAppPurchase = Get<NimboInAppPurchaseModule>();
        Auth.OnLoginEvent.AddListener(OnLogin);
    }

    public NimboBaseItem? GetFromCache(string itemID) => ItemsDictionary.GetValueOrDefault(itemID);

    /// <summary>
    /// Replaces the tables that catalog items refer to, so sign-in calls this before it loads the catalog. Null keeps the current table.
    /// </summary>
    public void ParseMetaData(NimboRecipeContainer? recipes, NimboItemUpgradesContainer? upgrades, NimboLootboxTable? lootboxTable)
    {
        // Affects only what is parsed afterwards. Existing items keep the recipe and upgrades they
        // were constructed with.
        Recipes = recipes ?? Recipes;
        Upgrades = upgrades ?? Upgrades;
        LootboxTable = lootboxTable ?? LootboxTable;
    }

    /// <summary>Loads the catalog for a game server, whose sign-in doesn't include it.</summary>
    public void FetchCatalog() =>
        PlayFabClientAPI.GetCatalogItems(new() { CatalogVersion = FabItems.Catalog }, ParseCatalog, static error =>
            Log.Error($"The catalog can't be loaded: {error.ErrorMessage}")
        );

    void OnLogin(NimboLoginResult login)
    {
        // Parses with the current tables unless the catalog was prepared earlier. A sign-in
        // without a catalog keeps the cached one.
        ParseCatalog(login.ItemsResult);
        ParseCategories(login.ItemsCategoryData);
    }

    /// <summary>Clears the catalog. The tables stay until the next sign-in replaces them.</summary>
    protected override void OnLogout()
    {
        // Assigns new collections instead of clearing the old ones, because fetch results share
        // these lists and would lose their contents.
        AllItems = [];
        AllPacks = [];
        AllLootboxes = [];
        ItemsDictionary = [];
        ItemCategories = PackCategories = LootboxCategories = [];
    }

    void ParseCatalog(GetCatalogItemsResult? catalog)
    {
        if (catalog is null)
            return;
        var parsed = Parse(catalog);
        AllItems = parsed.Items;
        AllPacks = parsed.Packs;
        AllLootboxes = parsed.Lootboxes;
        // Assigns by key instead of calling Add, which would throw on a reload of the same IDs. If
        // an ID occurs in several lists, the lootbox replaces the pack, and the pack replaces the
        // item.
        foreach (var item in AllItems)
            ItemsDictionary[item.ItemID] = item;
        foreach (var pack in AllPacks)
            ItemsDictionary[pack.ItemID] = pack;
        foreach (var lootbox in AllLootboxes)
            ItemsDictionary[lootbox.ItemID] = lootbox;
    }

    /// <summary>
    /// Prefers the lists that ParsedCatalog.Prepare made in advance. Otherwise the whole catalog is
    /// parsed here, on the calling thread.
    /// </summary>
    ParsedCatalog Parse(GetCatalogItemsResult catalog) => catalog.Parsed ?? new(catalog, Recipes, Upgrades, LootboxTable);

    void ParseCategories(Dictionary<string, string>? categories)
    {
        // Each list falls back on its own. If only NimboPackCategories is present and valid,
        // PackCategories changes and the other two stay.
        ItemCategories = Names(ItemCategoriesKey) ?? ItemCategories;
        PackCategories = Names(PackCategoriesKey) ?? PackCategories;
        LootboxCategories = Names(LootboxCategoriesKey) ?? LootboxCategories;

        // Returns null for a null dictionary, a missing key or invalid JSON, which the callers
        // take as "keep the current list". A valid but empty list does replace it.
        string[]? Names(string key) =>
            categories?.GetValueOrDefault(key) is { } json && JsonPlugin.IsValidJson(json)
                ? [.. JsonPlugin.FromAnswer<Categories>(json).List]
                : null;
    }

    /// <summary>
    /// Returns the cached array itself, or an empty one for a value outside the enum.
    /// </summary>
    string[] CategoriesOf(ItemType type) =>
        type switch
        {
            ItemType.ITEMS => ItemCategories,
            ItemType.PACKS => PackCategories,
            ItemType.LOOT_BOXES => LootboxCategories,
            _ => [],
        };
}
