namespace Nimbo;

/// <summary>What one kind of lootbox can hold, and whether it opens only after a wait.</summary>
public sealed class LootBoxEntity
{
    public string ItemID = "";
    public bool TimerLocked;

    /// <summary>Counted from the purchase.</summary>
    public int LockSeconds;
    public List<DropSlot>? Slots;

    public void AddSlot(DropSlot slot) => (Slots ??= []).Add(slot);

    public void RemoveSlot(DropSlot slot) => Slots?.Remove(slot);
}

/// <summary>Which mechanism fills lootboxes.</summary>
public sealed class NimboLootboxGeneralData
{
    public LootboxSolution Solution;
}
