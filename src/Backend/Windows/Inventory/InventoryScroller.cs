using Nimbo.Core;

namespace Nimbo.UI;

public sealed class InventoryScroller : PreloadScroller<ItemStack[]>
{
    /// <summary>Four are seen, and one more can't be taken away while it still shows.</summary>
    internal const int Rows = 7;

    public override float DeltaToPreload => 0.6f;

    /// <summary>The same list with what has changed in it: the player stays where he is.</summary>
    public void Show(IEnumerable<NimboInventoryItem> items, bool fromStart)
    {
        var rows = ItemStack.Of(items).Chunk(InventoryRow.Slots);
        if (fromStart || !IsInited)
            Spawn(NimboScriptable.Get<InventoryPrefabs>().InventorySlot, rows);
        else
            Renew(rows);
    }

    internal static InventoryScroller Add(Component parent, int rows = Rows) =>
        Kit.List(parent, "Things", InventoryRow.Gap).Filling().Rows<InventoryScroller>(rows);
}
