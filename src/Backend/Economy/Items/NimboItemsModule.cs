namespace Nimbo;

public sealed class NimboItemsModule : NimboModule
{
    public NimboRecipeContainer Recipes { get; private set; } = new();
    public NimboItemUpgradesContainer Upgrades { get; private set; } = new();
    public NimboLootboxTable LootboxTable { get; private set; } = new();

    public Dictionary<string, NimboBaseItem> ItemsDictionary { get; private set; } = [];
    public NimboBaseItem? GetFromCache(string itemID) => ItemsDictionary.GetValueOrDefault(itemID);

    protected override void Init()
    {
        Get<NimboAuthModule>();
        Get<NimboProfileModule>();
        Get<NimboInAppPurchaseModule>();
    }

    /// <summary>Sign-in hands over the tables before the catalogue; an absent one leaves the earlier.</summary>
    public void ParseMetaData(NimboRecipeContainer? recipes, NimboItemUpgradesContainer? upgrades, NimboLootboxTable? lootboxTable)
    {
        Recipes = recipes ?? Recipes;
        Upgrades = upgrades ?? Upgrades;
        LootboxTable = lootboxTable ?? LootboxTable;
    }
}
