namespace Nimbo;

// Answers of the crafting functions, and what the module hands to its callers.

public sealed class FunctionGetRecipeDepencencyState
{
    public string ItemIDToCraft = "";
    public CraftStateContainer? DependencyState;
}

/// <summary>What a craft or an upgrade took.</summary>
public abstract class FunctionSpendResult
{
    public List<string> SpendedInstanesIDs = [];
    public Dictionary<string, uint> SpendedCurrencies = [];

    /// <summary>Uses by instance id.</summary>
    public Dictionary<string, uint> ConsumedItems = [];
}

public sealed class FunctionCraftFromRecipeResult : FunctionSpendResult
{
    public ItemInstance? CraftedInstance;
}

public sealed class FunctionUpgradeItemResult : FunctionSpendResult
{
    public string ProfileID = "";
    public int UpgradedLevelIndex;
    public ItemInstance? UpgradedItem;
}

/// <summary>Answer of the script that raises a part of a car.</summary>
public sealed class PartRaiseResult : FunctionSpendResult
{
    public int Level;
}

public sealed class FunctionGetNextUpgradeStateResult
{
    public string ProfileID = "";
    public string ItemID = "";
    public string InventoryItemID = "";
    public bool IsMax;
    public int NextUpgradeIndex;
    public int CurrentUpgradeIndex;
    public NimboItemUpgradeState? NextUpgradeState;
    public CraftStateContainer? DependencyState;
}

public sealed class NimboRaisePartResult : NimboBaseResult
{
    public int Level;
}

public sealed class NimboGetRecipeDependencyStateResult : NimboBaseResult
{
    public string ItemIDToCraft = "";
    public CraftStateContainer? DependencyState;
}

public sealed class NimboCraftResult : NimboBaseResult
{
    public NimboInventoryItem? CraftedItemInstance;
    public List<string> SpendedInstancesIDs = [];
    public Dictionary<string, uint> SpendedCurrencies = [];
    public Dictionary<string, uint> ConsumedItems = [];
}

public sealed class NimboGetNextUpgradeStateResult : NimboBaseResult
{
    public string ProfileID = "";
    public string ItemID = "";
    public string ItemInstanceID = "";
    public bool IsMax;
    public int NextUpgradeIndex;
    public int CurrentUpgradeIndex;
    public NimboItemUpgradeState? NextUpgradeState;
    public CraftStateContainer? DependencyState;
}

public sealed class NimboUpgradeItemResult : NimboBaseResult
{
    public string ProfileID = "";
    public int UpgradedLevelIndex;
    public NimboInventoryItem? UpgradedItem;
    public List<string> SpendedInstanesIDs = [];
    public Dictionary<string, uint> SpendedCurrencies = [];
    public Dictionary<string, uint> ConsumedItems = [];
}
