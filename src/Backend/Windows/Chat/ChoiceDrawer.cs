namespace Nimbo.UI;

/// <summary>One of several entries to choose from: a picture, with a frame if it is selected.</summary>
public abstract class ChoiceDrawer<T> : Component
    where T : class
{
    [Authored]
    public Image Icon = null!;

    [Runtime]
    public Toggle Toggle { get; private set; } = null!;

    [Runtime]
    public Action<T?>? SelectAction { get; private set; }

    [Runtime]
    protected T? Shown { get; private set; }

    protected override void OnCreated()
    {
        Toggle = GetComponent<Toggle>()!;
        Toggle.OnValueChanged.AddListener(OnToggleChange);
    }

    protected override void OnDestroyed() => Toggle.OnValueChanged.RemoveListener(OnToggleChange);

    public void Configure(Action<T?> select, ToggleGroup group) => (Toggle.Group, SelectAction) = (group, select);

    /// <param name="sprite">Picture to show instead of the one from the item tables.</param>
    protected void Display(T entry, string id, Sprite? sprite = null)
    {
        Shown = entry;
        Name = id;
        Icon.ShowItem(id, sprite);
        Toggle.SetSilently(false);
    }

    void OnToggleChange(bool on) => SelectAction?.Invoke(on ? Shown : null);

    private protected static Image BuildSlot(RectTransform root, float iconSize)
    {
        var card = Kit.Card(root, "Card").Filling();
        var icon = Kit.Icon(card, Icons.Gift, iconSize, Color.White).At(0.5f, 0.5f).Named("Icon");
        var frame = Kit.Fill(card, "Chosen", Palette.Accent, Sizes.Radius).Filling();
        frame.OutlineWidth = 5f;
        frame.CatchesPointer = false;
        root.SceneObject.AddComponent<Toggle>(t => (t.TargetGraphic, t.Mark, t.Look) = (card, frame, Kit.CalmLook));
        return icon;
    }
}
