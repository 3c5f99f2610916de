using Nimbo.Core;

namespace Nimbo.UI;

public sealed class InventoryScroller : PreloadScroller<ItemStack[]>
{
    /// <summary>
    /// Number of rows to create. Four are visible; the others are spare, because a row can't be reused while part of it is visible.
    /// </summary>
    internal const int Rows = 7;

    public override float DeltaToPreload => 0.6f;

    /// <summary>Shows the items, either from the start or at the current scroll position.</summary>
    public void Show(IEnumerable<NimboInventoryItem> items, bool fromStart)
    {
        var rows = ItemStack.Of(items).Chunk(InventoryRow.Slots);
        if (fromStart || !IsInited)
            Spawn(NimboScriptable.Get<InventoryPrefabs>().InventorySlot, rows);
        else
            Refresh(rows);
    }

    internal static InventoryScroller Add(Component parent, int rows = Rows) =>
        Kit.List(parent, "Things", InventoryRow.Gap).Filling().Rows<InventoryScroller>(rows);
}
