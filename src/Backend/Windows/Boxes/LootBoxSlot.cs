namespace Nimbo.UI;

/// <summary>A lootbox that the player owns. A locked one shows the remaining time.</summary>
public sealed class LootBoxSlot : Component
{
    const float Width = 190f;
    const float Height = 200f;

    [Authored]
    public Image Icon = null!;

    [Authored]
    public SceneObject Locker = null!;

    [Authored]
    public TextLabel Title = null!;

    [Authored]
    public TextLabel TimerLabel = null!;

    [Runtime]
    public NimboLootboxInventoryItem Box { get; private set; } = null!;

    [Runtime]
    public Action<NimboLootboxInventoryItem, LootBoxSlot>? SelectAction { get; private set; }

    [Runtime]
    public Toggle Toggle { get; private set; } = null!;

    protected override void OnCreated()
    {
        Toggle = GetComponent<Toggle>()!;
        Toggle.OnValueChanged.AddListener(on =>
        {
            if (on)
                SelectAction?.Invoke(Box, this);
        });
    }

    public void Configurate(NimboLootboxInventoryItem box, ToggleGroup group)
    {
        Box = box;
        Name = box.ItemID;
        Toggle.Group = group;
        Icon.Sprite = AvatarUtils.GetSprite(box);
        Title.Say(box.DisplayName);
        TimerLabel
            .GetComponent<CountdownLabel>()!
            .Run(() => Box is { LockedByTimer: true, UnlockDate: { } date } ? LootboxUtils.GetNextDateNotification(date) : Phrase.Empty);
        DisplayDate();
    }

    public void SetSelectAction(Action<NimboLootboxInventoryItem, LootBoxSlot>? action) => SelectAction = action;

    public void SetToggleValue(bool on) => Toggle.IsOn = on;

    protected override void OnLateFrame() => DisplayDate();

    void DisplayDate()
    {
        if (Locker.ActiveSelf != Box.LockedByTimer)
            Locker.SetActive(Box.LockedByTimer);
    }

    internal static void Build(RectTransform root)
    {
        root.Sized(Width, Height);
        var ground = Kit.Card(root, "Ground").Filling();
        var chosen = Kit.Fill(ground, "Chosen", Palette.Accent, Sizes.Radius).Filling();
        chosen.OutlineWidth = 4f;
        chosen.CatchesPointer = false;
        var icon = Kit.Icon(ground, Icons.Gift, 112f, Color.White).At(0.5f, 1f, 0f, -10f).Named("Icon");
        var name = Kit.Text(ground, "", 21f, "Name", isBold: true, alignment: TextAlignment.Middle)
            .Sized(Width - 20f, 28f)
            .At(0.5f, 0f, 0f, 40f);
        var time = Kit.Text(ground, "", 20f, "Time", color: Palette.Gold, alignment: TextAlignment.Middle)
            .Sized(Width - 20f, 26f)
            .At(0.5f, 0f, 0f, 12f);
        time.HasEvenDigits = true;
        time.SceneObject.AddComponent<CountdownLabel>();
        foreach (var label in (TextLabel[])[name, time])
        {
            label.Wraps = false;
            label.MinFontSize = 13f;
        }
        var locked = Kit.Icon(ground, Icons.Lock, 30f, Palette.Gold).At(1f, 1f, -12f, -12f);
        root.SceneObject.AddComponent<Toggle>(t => (t.TargetGraphic, t.Mark) = (ground, chosen));
        root.SceneObject.AddComponent<LootBoxSlot>(s =>
        {
            s.Icon = icon;
            s.Locker = locked.SceneObject;
            s.Title = name;
            s.TimerLabel = time;
        });
    }
}
