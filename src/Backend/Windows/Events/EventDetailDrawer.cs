namespace Nimbo.UI;

/// <summary>One event by itself, over the list.</summary>
public sealed class EventDetailDrawer : Component
{
    [Authored] public Image Icon = null!;
    [Authored] public TextLabel DisplayName = null!, Description = null!;

    [Runtime] public Action? BackAction { get; private set; }

    public void Draw(NimboEvent one, Action? backAction)
    {
        BackAction = backAction;
        Icon.Sprite = AvatarUtils.GetIconSprite(one);
        Icon.Enabled = Icon.Sprite;
        DisplayName.Say(one.DisplayName);
        Description.Say(one.Description);
    }

    public void OnBackHandler() => BackAction?.Invoke();

    /// <summary>Hidden until it is drawn.</summary>
    internal static EventDetailDrawer Add(Component window)
    {
        var dialog = Kit.Dialog(window, "", "", name: "Event");
        dialog.Content.SceneObject.SetActive(true);
        var place = Kit.Area(dialog.Content, "Picture").Sized(0f, 150f);
        var icon = Kit.Icon(place, Icons.Star, 130f, Palette.Accent).At(0.5f, 0.5f).Named("Icon");
        var drawer = dialog.Veil.SceneObject.AddComponent<EventDetailDrawer>(d =>
            (d.Icon, d.DisplayName, d.Description) = (icon, dialog.Title, dialog.Text)).Hidden();
        Kit.Button(dialog.Buttons, "Back", ButtonStyle.Accent).Calls(drawer, nameof(OnBackHandler)).AsBack().AsMain();
        return drawer;
    }
}
