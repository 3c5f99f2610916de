namespace Nimbo;

/// <summary>An owned lootbox: what it can hold, and when it may be opened.</summary>
public sealed class NimboLootboxInventoryItem : NimboInventoryItem
{
    public const string UnlockCurrency = "GD";
    static readonly TimeSpan TimeOfGold = TimeSpan.FromMinutes(15);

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

    /// <summary>The backend has lifted the wait.</summary>
    public bool ForceUnlocked { get; set; }
    public bool LockedByTimer => GetLeftSecondsToUnlock() > 0;

    /// <summary>What lifting the wait costs: a piece of gold for each quarter of an hour begun.</summary>
    public static int GoldToUnlock(TimeSpan wait) => wait > TimeSpan.Zero ? (int)Math.Ceiling(wait / TimeOfGold) : 0;

    /// <summary>Negative once the date has passed.</summary>
    public int GetLeftSecondsToUnlock() =>
        ForceUnlocked || UnlockDate is not { } date ? 0 : (int)(date - Game.Current.Clock.UtcNow).TotalSeconds;
}
