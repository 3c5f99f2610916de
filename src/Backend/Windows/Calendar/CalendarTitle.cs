using Nimbo.Core;

namespace Nimbo.UI;

/// <summary>A calendar in the list of calendars.</summary>
public sealed class CalendarTitle : Component, IScrollableItem<CalendarInstance>
{
    [Authored]
    public TextLabel DisplayName = null!;

    [Authored]
    public TextLabel Notification = null!;

    [Authored]
    public TextLabel Badge = null!;

    [Authored]
    public SceneObject LockObject = null!;

    [Authored]
    public SceneObject BadgeObject = null!;

    [Authored]
    public Image Icon = null!;

    [Runtime]
    public Toggle Toggle { get; private set; } = null!;

    [Runtime]
    public CalendarInstance? Title { get; private set; }

    [Runtime]
    public Action<CalendarInstance, CalendarTitle>? SelectAction { get; private set; }

    public void SetSelectionAction(Action<CalendarInstance, CalendarTitle>? action) => SelectAction = action;

    protected override void OnCreated()
    {
        Toggle = GetComponent<Toggle>()!;
        Toggle.OnValueChanged.AddListener(OnToggle);
    }

    protected override void OnDisabled() => Toggle.IsOn = false;

    public void Display(CalendarInstance instance)
    {
        Title = instance;
        DisplayName.Say(instance.DisplayName);
        BadgeObject.SetActive(instance.BadgeCount > 0);
        Badge.Text = instance.BadgeCount.ToString();
        LockObject.SetActive(!instance.IsAvailable);
        Icon.Sprite = AvatarUtils.GetSprite(instance);
        Notification.GetComponent<CountdownLabel>()!.Run(() => CalendarTXTHandler.GetNotification(instance));
    }

    void OnToggle(bool on)
    {
        if (on && Title is { } title)
            SelectAction?.Invoke(title, this);
    }

    internal static void Build(RectTransform root)
    {
        var ground = Kit.Card(root).Filling();
        var chosen = Kit.Fill(ground, "Chosen", Palette.Accent, Sizes.Radius).Filling();
        chosen.OutlineWidth = 3f;
        chosen.CatchesPointer = false;
        var icon = Kit.Icon(ground, Icons.Calendar, 44f).At(0f, 0.5f, 18f).Named("Icon");
        var name = Kit.Text(ground, "", Sizes.Body, "Name", isBold: true).Filling(78f, 42f, 44f, 8f);
        var time = Kit.Caption(ground, "", "Time").Filling(78f, 8f, 12f, 48f);
        time.SceneObject.AddComponent<CountdownLabel>();
        foreach (var label in (TextLabel[])[name, time])
        {
            label.Wraps = false;
            label.MinFontSize = 14f;
            label.HasEvenDigits = true;
        }
        var locked = Kit.Icon(ground, Icons.Lock, 26f, Palette.Muted).At(1f, 1f, -12f, -12f);
        var badge = Kit.Badge(ground, "0", Palette.Bad);
        var plate = ((RectTransform)badge.Transform.Parent!).Sized(34f, 32f).At(1f, 1f, 6f, 6f);
        root.Sized(300f, 92f);
        root.SceneObject.AddComponent<Toggle>(t => (t.TargetGraphic, t.Mark) = (ground, chosen));
        root.SceneObject.AddComponent<CalendarTitle>(t =>
        {
            t.DisplayName = name;
            t.Notification = time;
            t.Badge = badge;
            t.LockObject = locked.SceneObject;
            t.BadgeObject = plate.SceneObject;
            t.Icon = icon;
        });
    }
}
