using ZarnEngine;

namespace Nimbo.UI;

/// <summary>Shows a thing that the player got.</summary>
public sealed class ItemPopup : Popup
{
    [Authored] public TextLabel Title = null!;
    [Authored] public Image ItemIcon = null!;

    [Runtime] public Action? CurrentAction { get; set; }
    [Runtime] public ItemsIcons Icons { get; private set; } = null!;

    protected override void OnCreated() => Icons = NimboScriptable.Get<ItemsIcons>();

    public void Setup(string itemID, string title, Action? onOk)
    {
        BeginRequest();
        Title.Text = title;
        ItemIcon.Sprite = Icons.GetSprite(itemID);
        ItemIcon.Enabled = ItemIcon.Sprite; // Without a sprite it would be a plain rectangle.
        CurrentAction = onOk;
    }

    public void OnOk() => Answer(CurrentAction);
}
