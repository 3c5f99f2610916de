namespace Nimbo;

/// <summary>Keys of the data that the backend stores with each owned item, as text.</summary>
public static class ItemDataKeys
{
    public const string InventoryEquippedKey = "IsEquipped";
    public const string InventoryTradeKey = "IsInTrading";
    public const string UpgradeIndexKey = "UpgradeIndex";
    public const string InventoryBaseDataKey = "InventoryBaseData";

    /// <summary>Whether the waiting time of a lootbox was skipped.</summary>
    public const string TimerUnlockKey = "TimerUnlock";
}
