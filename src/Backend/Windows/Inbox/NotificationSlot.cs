using Nimbo.Core;

namespace Nimbo.UI;

/// <summary>A letter's row: title, date, and a dot while it is unread or its reward unclaimed.</summary>
public sealed class NotificationSlot : Component, IScrollableItem<NotificationSlotRequest>
{
    [Authored]
    public TextLabel DisplayName = null!;

    [Authored]
    public TextLabel DateTitle = null!;

    [Authored]
    public SceneObject UnreadDot = null!;

    [Authored]
    public SceneObject SelectView = null!;

    [Runtime]
    NotificationSlotRequest? request;

    public void Display(NotificationSlotRequest shown)
    {
        request = shown;
        var letter = shown.Notification;
        DisplayName.Say(letter.Title);
        DateTitle.Text = TimeZoneInfo
            .ConvertTimeFromUtc(DateTime.SpecifyKind(letter.CreatedDate, DateTimeKind.Utc), Game.Current.Clock.TimeZone)
            .Localized();
        UnreadDot.SetActive(!letter.ReadAndRewarded());
        SelectView.SetActive(shown.Active?.InstanceID == letter.InstanceID);
    }

    public void Select()
    {
        if (request is { } shown)
            shown.SelectAction(shown.Notification);
    }

    internal static void Build(RectTransform root)
    {
        root.Sized(0f, Sizes.RowHeight);
        var ground = Kit.Card(root, "Ground").Filling();
        var open = Kit.Fill(ground, "Open", Palette.Accent, Sizes.Radius).Filling();
        open.OutlineWidth = 3f;
        open.CatchesPointer = false;
        var dot = Kit.Fill(ground, "Unread", Palette.Bad, 16f).Sized(16f, 16f).At(0f, 0.5f, 18f);
        dot.CatchesPointer = false;
        var title = Kit.Text(ground, "", Sizes.Body, "Title", isBold: true).Filling(50f, 38f, 20f, 10f);
        var date = Kit.Caption(ground, "", "Date").Filling(50f, 10f, 20f, 46f);
        foreach (var label in (TextLabel[])[title, date])
        {
            label.Wraps = false;
            label.MinFontSize = 16f;
            label.ReadsMarkup = false;
        }
        var slot = root.SceneObject.AddComponent<NotificationSlot>(s =>
        {
            s.DisplayName = title;
            s.DateTitle = date;
            s.UnreadDot = dot.SceneObject;
            s.SelectView = open.SceneObject;
        });
        Kit.Clickable(ground).Calls(slot, nameof(Select));
    }
}
