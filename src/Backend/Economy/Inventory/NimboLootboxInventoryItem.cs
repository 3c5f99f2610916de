namespace Nimbo;

/// <summary>An owned lootbox: what it may contain, and when it can be opened.</summary>
public sealed class NimboLootboxInventoryItem : NimboInventoryItem
{
    public const string UnlockCurrency = "GD";
    static readonly TimeSpan WaitPerGold = TimeSpan.FromMinutes(15);

    public NimboLootboxInventoryItem(ItemInstance instance, NimboBaseItem? baseItem)
        : base(instance, baseItem)
    {
        if (baseItem is not NimboLootbox lootbox)
            return;
        Entity = lootbox.LootboxTable.GetDropEntityForItem(ItemID);
        RewardSlots = Entity.Slots;
        ForceUnlocked = Flag(ItemDataKeys.TimerUnlockKey);
        if (Entity.TimerLocked)
            UnlockDate = PurchaseDate?.AddSeconds(Entity.LockSeconds);
    }

    public DateTime? UnlockDate { get; set; }
    public List<DropSlot>? RewardSlots { get; set; }
    public LootBoxEntity? Entity { get; set; }

    /// <summary>Whether the waiting time was skipped on the backend.</summary>
    public bool ForceUnlocked { get; set; }
    public bool LockedByTimer => GetLeftSecondsToUnlock() > 0;

    /// <summary>Price for skipping the waiting time: one gold for each quarter of an hour, rounded up.</summary>
    public static int GoldToUnlock(TimeSpan wait) => wait > TimeSpan.Zero ? (int)Math.Ceiling(wait / WaitPerGold) : 0;

    /// <summary>Negative if the unlock date has passed.</summary>
    public int GetLeftSecondsToUnlock() =>
        ForceUnlocked || UnlockDate is not { } date ? 0 : (int)(date - Game.Current.Clock.UtcNow).TotalSeconds;
}
