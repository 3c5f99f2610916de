using Nimbo.Core;

namespace Nimbo.UI;

/// <summary>An item that the player can give away, and how many the player has.</summary>
public sealed class SimpleItemDrawer : ChoiceDrawer<NimboInventoryItem>, IScrollableItem<ItemStack>
{
    [Authored]
    public TextLabel Count = null!;

    public NimboInventoryItem? Item => Shown;

    public void Display(ItemStack stack)
    {
        Display(stack.Item, stack.Item.ItemID);
        Count.Transform.Parent!.SceneObject.SetActive(stack.Count > 1);
        Count.Text = stack.Count.ToString();
    }

    internal static void Build(RectTransform root)
    {
        var icon = BuildSlot(root, 80f);
        var plate = Kit.Fill(icon.Transform.Parent!, "Counter", Palette.Gold, 15f).Sized(44f, 30f).At(1f, 1f, -6f, -6f);
        plate.CatchesPointer = false;
        var count = Kit.Text(plate, "", 19f, "Count", isBold: true, color: Palette.BackLow, alignment: TextAlignment.Middle).Filling();
        count.Wraps = false;
        root.SceneObject.AddComponent<SimpleItemDrawer>(d => (d.Icon, d.Count) = (icon, count));
    }
}
