using Nimbo.Core;

namespace Nimbo.UI;

/// <summary>A stack of identical items on one side of the clan chest.</summary>
public sealed class ChestSlot : Component, IScrollableItem<ItemStack>
{
    [Authored]
    public InventorySlot Slot = null!;

    public void Display(ItemStack stack)
    {
        Slot.Init(stack.Item, GetComponentInParent<ChestSide>()!.OnSelectItem);
        Slot.Name = stack.Item.ItemID;
        Slot.CounterBack.SceneObject.SetActive(stack.Count > 1);
        Slot.UpdateCount(stack.Count);
    }

    internal static void Build(RectTransform root) =>
        root.SceneObject.AddComponent<ChestSlot>(s => s.Slot = InventorySlot.Add<InventorySlot>(root, ChestSide.SlotSize));
}
