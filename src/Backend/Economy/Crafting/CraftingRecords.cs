/*
 * Holds the data of crafting and upgrading on its way from the backend to the caller. FabCrafting
 * receives the function responses, and NimboCraftingModule copies them into the types derived from
 * NimboBaseResult, converting ItemInstance to NimboInventoryItem. Responses that spend something
 * share FunctionSpendResult, so that one method can take the costs out of the local caches.
 */
namespace Nimbo;

// Responses of the crafting functions, and results that the module passes to its callers.

public sealed class FunctionGetRecipeDepencencyState
{
    public string ItemIDToCraft = "";
    public CraftStateContainer? DependencyState;
}

/// <summary>What was spent on crafting or upgrading an item.</summary>
public abstract class FunctionSpendResult
{
    /// <summary>
    /// Instances that are gone as a whole, unlike those in ConsumedItems, which lose only some
    /// uses.
    /// </summary>
    public List<string> SpendedInstanesIDs = [];
    /// <summary>
    /// Amounts by currency code. The module uses just the codes to update its currencies, and hands
    /// the amounts to the caller.
    /// </summary>
    public Dictionary<string, uint> SpendedCurrencies = [];

    /// <summary>Number of uses spent, by instance ID.</summary>
    public Dictionary<string, uint> ConsumedItems = [];
}

public sealed class FunctionCraftFromRecipeResult : FunctionSpendResult
{
    /// <summary>
    /// If this is null, no OnItemCrafted is raised, but the costs are still removed.
    /// </summary>
    public ItemInstance? CraftedInstance;
}

public sealed class FunctionUpgradeItemResult : FunctionSpendResult
{
    public string ProfileID = "";
    public int UpgradedLevelIndex;
    public ItemInstance? UpgradedItem;
}

/// <summary>Response of the script that upgrades a part of a car.</summary>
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
    /// <summary>
    /// The costs aren't repeated here. The module has already applied them when the callback runs.
    /// </summary>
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
    /// <summary>
    /// When calculated from the cache, this equals CurrentUpgradeIndex once IsMax is true.
    /// </summary>
    public int NextUpgradeIndex;
    public int CurrentUpgradeIndex;
    public NimboItemUpgradeState? NextUpgradeState;
    public CraftStateContainer? DependencyState;
}

public sealed class NimboUpgradeItemResult : NimboBaseResult
{
    public string ProfileID = "";
    public int UpgradedLevelIndex;
    /// <summary>
    /// Null if the response had no item, even though the costs were spent.
    /// </summary>
    public NimboInventoryItem? UpgradedItem;
    public List<string> SpendedInstanesIDs = [];
    public Dictionary<string, uint> SpendedCurrencies = [];
    public Dictionary<string, uint> ConsumedItems = [];
}
