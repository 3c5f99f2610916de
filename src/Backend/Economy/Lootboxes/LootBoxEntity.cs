namespace Nimbo;

/// <summary>Possible contents of one kind of lootbox, and its optional time lock.</summary>
public sealed class LootBoxEntity
{
    public string ItemID = "";
    public bool TimerLocked;

    /// <summary>Seconds from the purchase until the box can be opened.</summary>
    public int LockSeconds;

    public List<DropSlot>? Slots;

    public void AddSlot(DropSlot slot) => (Slots ??= []).Add(slot);

    public void RemoveSlot(DropSlot slot) => Slots?.Remove(slot);
}

/// <summary>Selects the mechanism that fills lootboxes.</summary>
public sealed class NimboLootboxGeneralData
{
    public LootboxSolution Solution;
}
