/*
 * Combines a catalog entry with the recipe and upgrade levels that the caller looked up by item
 * ID. The constructor copies usage, stacking and trading values from the entry, whereas
 * IsEquippable and IsRecipe come from the custom data, which is parsed only when first needed.
 */
namespace Nimbo;

/// <summary>A single item, not a pack or a lootbox.</summary>
public sealed class NimboItem : NimboBaseItem
{
    /// <summary>
    /// This, IsStackable and IsTradable come from the catalog entry, not from the fields of the
    /// same names in NimboItemCustomData.
    /// </summary>
    public readonly bool IsConsumable;
    public readonly bool IsStackable;
    public readonly bool IsTradable;
    public readonly bool HasLifeTime;
    public readonly int UsageCount;

    /// <summary>In seconds.</summary>
    public readonly int LifeTime;

    /// <summary>
    /// False if the item has no valid custom data. The first read may parse the JSON.
    /// </summary>
    public bool IsEquippable => Flags?.IsEquippable ?? false;
    public bool IsRecipe => Flags?.IsRecipe ?? false;
    public readonly NimboItemRecipe? RecipeData;
    public readonly bool IsUpgradable;
    public readonly List<NimboItemUpgradeState>? UpgradeData;

    public NimboItem(CatalogItem entry, NimboItemRecipe? recipe, List<NimboItemUpgradeState>? upgrades)
        : base(entry)
    {
        // Uses and lifetime are independent. An entry with no usage count and a period of 3600
        // gets UsageCount 0, IsConsumable false, HasLifeTime true and LifeTime 3600.
        UsageCount = (int)(entry.Consumable?.UsageCount ?? 0);
        IsConsumable = UsageCount > 0;
        HasLifeTime = entry.Consumable?.UsagePeriod is not null;
        LifeTime = (int)(entry.Consumable?.UsagePeriod ?? 0);
        IsStackable = entry.IsStackable;
        IsTradable = entry.IsTradable;
        RecipeData = recipe;
        UpgradeData = upgrades;
        // False for a null list as well as an empty one.
        IsUpgradable = upgrades is { Count: > 0 };
    }

    public override NimboItemRecipe? GetRecipeData() => RecipeData;

    public override List<NimboItemUpgradeState>? GetUpgradeList() => UpgradeData;
}
