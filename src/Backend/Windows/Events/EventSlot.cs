using Nimbo.Core;

namespace Nimbo.UI;

/// <summary>A tile for an event: photo, name, and the time until it ends or begins.</summary>
public sealed class EventSlot : Component, IScrollableItem<NimboEvent>
{
    internal const float Width = 530f;
    internal const float Height = 300f;

    [Authored]
    public Image BackgroundIcon = null!;

    [Authored]
    public TextLabel DisplayName = null!;

    [Authored]
    public TextLabel Date = null!;

    [Authored]
    public SceneObject ActiveBack = null!;

    [Authored]
    public SceneObject InactiveBack = null!;

    [Authored]
    public SceneObject Locker = null!;
    public Sprite? DefaultSprite;

    [Runtime]
    public NimboEvent? Event { get; private set; }

    [Runtime]
    public Action<NimboEvent>? SelectAction { get; private set; }

    [Runtime]
    Action? timeAction;

    public void Display(NimboEvent one)
    {
        Event = one;
        Name = one.ID;
        DisplayName.Say(one.DisplayName);
        ActiveBack.SetActive(one.IsRunning);
        InactiveBack.SetActive(!one.IsRunning);
        Locker.SetActive(!one.IsRunning);
        if (BackgroundIcon.GetComponent<PhotoView>() is { } photo)
            photo.Photo = NimboScriptable.Get<EventsIcons>().PhotoOf(one.ID);
        BackgroundIcon.Sprite = AvatarUtils.GetBackgroundSprite(one) ?? DefaultSprite;
        DisplayDate();
    }

    public void SetSelectAction(Action<NimboEvent>? action) => SelectAction = action;

    /// <summary>Sets an action that runs once when the countdown ends, because the event's state is stale by then.</summary>
    public void SetTimeAction(Action? action) => timeAction = action;

    public void OnClickView()
    {
        if (Event is { } one)
            SelectAction?.Invoke(one);
    }

    public void DisplayDate() =>
        Date.GetComponent<CountdownLabel>()!
            .Run(
                Event switch
                {
                    { IsRunning: true, EndDate: { } end } => () => Until(end, EventsUtils.GetEndDateNotification),
                    { IsRunning: false, NextRunTime: { } start } => () => Until(start, EventsUtils.GetNextDateNotification),
                    _ => null,
                }
            );

    Phrase Until(DateTime date, Func<DateTime, Phrase> write)
    {
        if (Countdown.To(date) > TimeSpan.Zero)
            return write(date);
        var ended = timeAction;
        timeAction = null;
        ended?.Invoke();
        return Phrase.Empty;
    }

    internal static void Build(RectTransform root)
    {
        var card = Kit.PhotoCard(root, "", "", name: "Card").Filling();
        var gray = Kit.Fill(card, "Not yet", Palette.BackLow with { A = 0.5f }, Sizes.Radius).Filling();
        gray.CatchesPointer = false;
        gray.Transform.SiblingIndex = 1; // Above the photo, below the text.
        var now = Kit.Badge(card.Corner, "NOW");
        var locked = Kit.Icon(card.Corner, Icons.Lock, 34f, Palette.Text);
        card.Detail.HasEvenDigits = true;
        card.Detail.SceneObject.AddComponent<CountdownLabel>();
        root.Sized(Width, Height);
        var slot = root.SceneObject.AddComponent<EventSlot>(s =>
        {
            s.BackgroundIcon = card.Photo.GetComponent<Image>()!;
            s.DisplayName = card.Title;
            s.Date = card.Detail;
            s.ActiveBack = now.Transform.Parent!.SceneObject;
            s.InactiveBack = gray.SceneObject;
            s.Locker = locked.SceneObject;
        });
        card.Button.Calls(slot, nameof(OnClickView));
    }
}
