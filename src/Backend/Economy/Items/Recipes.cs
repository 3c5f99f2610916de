namespace Nimbo;

/// <summary>The currencies and items that something costs.</summary>
public class NimboItemDependency
{
    public Dictionary<string, uint>? CurrencyDependecies;

    /// <summary>Quantities by catalog ID.</summary>
    public Dictionary<string, uint>? ItemsDependencies;

    public bool IsEmpty() => CurrencyDependecies is not { Count: > 0 } && ItemsDependencies is not { Count: > 0 };
}

/// <summary>A crafting recipe: its cost and its product.</summary>
public sealed class NimboItemRecipe : NimboItemDependency, ICustomData<NimboRecipeCustomData>
{
    /// <summary>Catalog ID of the crafted item.</summary>
    public string ItemIdToGraft = "";

    public string CustomDataClassName { get; set; } = "";
    public string CustomRawData { get; set; } = "";
    public bool CompressCustomData => false;

    public T? GetCustomData<T>()
        where T : NimboRecipeCustomData => CustomData.Read<T>(CustomRawData);
}

/// <summary>One upgrade level of an item: its cost and its values. Entry 0 is the item without upgrades.</summary>
public sealed class NimboItemUpgradeState : NimboItemDependency, ICustomData<NimboUpgradeItemCustomData>
{
    public string CustomDataClassName { get; set; } = "";
    public string CustomRawData { get; set; } = "";
    public bool CompressCustomData => false;

    public T? GetCustomData<T>()
        where T : NimboUpgradeItemCustomData => CustomData.Read<T>(CustomRawData);
}

public sealed class NimboRecipeContainer
{
    public Dictionary<string, NimboItemRecipe>? Recipes;

    public bool HasRecipe(string id) => Recipes?.ContainsKey(id) == true;

    public NimboItemRecipe? GetRecipe(string id) => Recipes?.GetValueOrDefault(id);

    public void AddOrUpdateRecipe(string id, NimboItemRecipe recipe) => (Recipes ??= [])[id] = recipe;

    public void RemoveRecipe(string id) => Recipes?.Remove(id);

    /// <summary>Gives an item the recipe of another one. Both share the same recipe object.</summary>
    public void Duplicate(string fromItemID, string toItemID)
    {
        if (GetRecipe(fromItemID) is { } recipe)
            AddOrUpdateRecipe(toItemID, recipe);
    }
}

public sealed class NimboItemUpgradesContainer
{
    public Dictionary<string, List<NimboItemUpgradeState>>? Upgrades;

    public bool HasUpgrade(string id) => Upgrades?.ContainsKey(id) == true;

    public List<NimboItemUpgradeState>? GetUpdgrades(string id) => Upgrades?.GetValueOrDefault(id);

    public void AddOrUpdateUpgradeInfo(string id, List<NimboItemUpgradeState> levels) => (Upgrades ??= [])[id] = levels;

    public void RemoveUpgrade(string id) => Upgrades?.Remove(id);

    /// <summary>Gives an item the upgrade levels of another one. Both share the same list.</summary>
    public void Duplicate(string fromItemID, string toItemID)
    {
        if (GetUpdgrades(fromItemID) is { } levels)
            AddOrUpdateUpgradeInfo(toItemID, levels);
    }
}
