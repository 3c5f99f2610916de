namespace Nimbo;

/// <summary>What the backend keeps with each owned item, as texts.</summary>
public static class ItemDataKeys
{
    public const string InventoryEquippedKey = "IsEquipped";
    public const string InventoryTradeKey = "IsInTrading";
    public const string UpgradeIndexKey = "UpgradeIndex";
    public const string InventoryBaseDataKey = "InventoryBaseData";

    /// <summary>The wait of a lootbox was lifted.</summary>
    public const string TimerUnlockKey = "TimerUnlock";
}
