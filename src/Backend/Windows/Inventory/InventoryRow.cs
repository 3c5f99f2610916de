using Nimbo.Core;

namespace Nimbo.UI;

/// <summary>A row of several items in the inventory list. The list only creates a few rows, even for hundreds of items.</summary>
public sealed class InventoryRow : Component, IScrollableItem<ItemStack[]>
{
    internal const int Slots = 8;
    internal const float SlotSize = 190f;
    internal const float Gap = 14f;

    [Authored]
    public InventorySlot[] slots = [];

    public void Display(ItemStack[] stacks)
    {
        for (var i = 0; i < slots.Length; i++)
        {
            slots[i].SceneObject.SetActive(i < stacks.Length);
            if (i >= stacks.Length)
                continue;
            slots[i].Init(stacks[i].Item, InventoryItemInfo.Open);
            slots[i].Name = stacks[i].Item.ItemID;
            slots[i].CounterBack.SceneObject.SetActive(stacks[i].Count > 1);
            slots[i].UpdateCount(stacks[i].Count);
        }
    }

    internal static void Build(RectTransform root)
    {
        var row = root.SceneObject.AddComponent<HorizontalLayout>(l => (l.Spacing, l.FillsAcross) = (Gap, false));
        root.Sized(0f, SlotSize);
        root.SceneObject.AddComponent<InventoryRow>(r =>
            r.slots = [.. Enumerable.Range(0, Slots).Select(_ => InventorySlot.Add<InventorySlot>(row, SlotSize))]
        );
    }
}
