namespace Nimbo.UI;

/// <summary>Counts the player's lootboxes.</summary>
public sealed class LootBoxBadge : BackendBadge
{
    [Runtime]
    public INimboInventory NimboInventory { get; private set; } = null!;

    protected override void OnCreated()
    {
        NimboInventory = NimboModule.Get<NimboInventoryModule>();
        UpdateCount(NimboInventory.GetLootboxesBadgeFromCache(null).Count);
    }

    protected override void OnEnabled()
    {
        Hear(NimboInventory.OnLootboxOpen, _ => Refresh());
        Hear(NimboInventory.OnLootboxAdded, _ => UpdateCount(NimboInventory.GetLootboxesFromCache(null).Lootboxes.Count));
        base.OnEnabled();
    }

    public override void Request() =>
        NimboInventory.GetLootboxesBadge(answer =>
        {
            if (!IsDestroyed)
                UpdateCount(answer.IsSuccess ? answer.Count : 0);
        });
}
