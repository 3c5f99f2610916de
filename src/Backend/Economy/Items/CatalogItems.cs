namespace Nimbo;

/// <summary>A thing that can be owned by itself.</summary>
public sealed class NimboItem : NimboBaseItem
{
    public readonly bool IsConsumable;
    public readonly bool IsStackable;
    public readonly bool IsTradable;
    public readonly bool HasLifeTime;
    public readonly int UsageCount;
    /// <summary>Seconds.</summary>
    public readonly int LifeTime;
    public bool IsEquippable => Flags?.IsEquippable ?? false;
    public bool IsRecipe => Flags?.IsRecipe ?? false;
    public readonly NimboItemRecipe? RecipeData;
    public readonly bool IsUpgradable;
    public readonly List<NimboItemUpgradeState>? UpgradeData;

    public NimboItem(CatalogItem entry, NimboItemRecipe? recipe, List<NimboItemUpgradeState>? upgrades) : base(entry)
    {
        UsageCount = (int)(entry.Consumable?.UsageCount ?? 0);
        IsConsumable = UsageCount > 0;
        HasLifeTime = entry.Consumable?.UsagePeriod is not null;
        LifeTime = (int)(entry.Consumable?.UsagePeriod ?? 0);
        IsStackable = entry.IsStackable;
        IsTradable = entry.IsTradable;
        RecipeData = recipe;
        UpgradeData = upgrades;
        IsUpgradable = upgrades is { Count: > 0 };
    }

    public override NimboItemRecipe? GetRecipeData() => RecipeData;
    public override List<NimboItemUpgradeState>? GetUpgradeList() => UpgradeData;
}

/// <summary>Several items and money in one.</summary>
public sealed class NimboItemPack : NimboBaseItem
{
    public List<string>? PackItemsIDs;
    public Dictionary<string, uint>? PackCurrecnies;

    public NimboItemPack(CatalogItem entry) : base(entry)
    {
        PackItemsIDs = entry.Bundle?.BundledItems;
        PackCurrecnies = entry.Bundle?.BundledVirtualCurrencies;
    }

    private protected override ItemType Kind => ItemType.PACKS;

    public override NimboItemRecipe? GetRecipeData() => null;
    public override List<NimboItemUpgradeState>? GetUpgradeList() => null;
}

/// <summary>A box whose contents are drawn when it is opened.</summary>
public sealed class NimboLootbox : NimboBaseItem
{
    public List<string>? RandomItemsIDs;
    public Dictionary<string, uint>? PackCurrecnies;
    /// <summary>That of all lootboxes; shared.</summary>
    public NimboLootboxTable LootboxTable;

    public NimboLootbox(CatalogItem entry, NimboLootboxTable lootboxTable) : base(entry)
    {
        RandomItemsIDs = entry.Container?.ResultTableContents;
        PackCurrecnies = entry.Container?.VirtualCurrencyContents;
        LootboxTable = lootboxTable;
    }

    private protected override ItemType Kind => ItemType.LOOT_BOXES;

    public override NimboItemRecipe? GetRecipeData() => null;
    public override List<NimboItemUpgradeState>? GetUpgradeList() => null;
}
