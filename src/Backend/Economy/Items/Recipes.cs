namespace Nimbo;

/// <summary>A cost.</summary>
public class NimboItemDependency
{
    public Dictionary<string, uint>? CurrencyDependecies;
    public Dictionary<string, uint>? ItemsDependencies;
}

public sealed class NimboItemRecipe : NimboItemDependency
{
    public string ItemIdToGraft = "";
    public string CustomDataClassName { get; set; } = "";
    public string CustomRawData { get; set; } = "";
}

public sealed class NimboItemUpgradeState : NimboItemDependency
{
    public string CustomDataClassName { get; set; } = "";
    public string CustomRawData { get; set; } = "";
}

public sealed class NimboRecipeContainer { public Dictionary<string, NimboItemRecipe>? Recipes; }
public sealed class NimboItemUpgradesContainer { public Dictionary<string, List<NimboItemUpgradeState>>? Upgrades; }
