namespace Nimbo.UI;

/// <summary>One thing that the player owns: its picture and, where it can be used up or stacked, how much is left.</summary>
public class InventorySlot : Component
{
    [Authored] public Image Icon = null!;
    [Authored] public Image CounterBack = null!;
    [Authored] public TextLabel Counter = null!;

    [Runtime] public NimboInventoryItem Item { get; private set; } = null!;
    [Runtime] public Action<NimboInventoryItem>? ClickAction { get; private set; }

    protected override void OnEnabled()
    {
        if (GetComponent<Button>() is { } button) Hear(button.OnClick, ClickSlot);
        Hear(NimboModule.Get<NimboInventoryModule>().OnItemUsageCountChange, change =>
        {
            if (change.ChangedItem is not { } item || item.InstanceID != Item?.InstanceID) return;
            UpdateItem(item);
            UpdateCount(change.UsesLeft);
        });
    }

    public virtual void Init(NimboInventoryItem item, Action<NimboInventoryItem>? click)
    {
        (Item, ClickAction) = (item, click);
        Icon.Sprite = AvatarUtils.GetSprite(item);
        CounterBack.SceneObject.SetActive(item.Count is not null);
        UpdateCount(item.Count ?? 1);
    }

    public void UpdateItem(NimboInventoryItem item) => Item = item;

    public void UpdateCount(int count)
    {
        if (Item.IsConsumable) CounterBack.Color = Palette.Good;
        else if (Item.IsStackable) CounterBack.Color = Palette.Bad;
        Counter.Text = count.ToString();
    }

    public void ClickSlot() => ClickAction?.Invoke(Item);
}
