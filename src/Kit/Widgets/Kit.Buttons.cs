namespace ZarnKit;

public static partial class Kit
{
    static readonly SelectableLook SolidLook = new() { Hovered = new(1f, 1f, 1f, 0.14f), Pressed = new(0f, 0f, 0f, 0.22f) };
    public static readonly SelectableLook CalmLook = new() { Hovered = new(1f, 1f, 1f, 0.07f), Pressed = new(1f, 1f, 1f, 0.14f) };

    /// <summary>Disabled cards stay opaque: a locked one already has a veil of its own.</summary>
    static readonly SelectableLook CardLook = CalmLook with { DisabledOpacity = 1f };

    /// <summary>A button with a text. Its object is named after the text, unless a name is given.</summary>
    public static Button Button(
        Component parent,
        string text,
        ButtonStyle style = ButtonStyle.Normal,
        Sprite? icon = null,
        string? name = null
    )
    {
        var ground = ButtonGround(parent, name ?? text, style);
        var row = Row(ground, "Content", 14f).Filling(26f, 0f, 26f, 0f);
        row.Alignment = TextAlignment.Middle;
        row.FillsAcross = false;
        if (icon is not null)
            Icon(row, icon, 32f);
        if (text != "")
        {
            var label = Text(row, text, Sizes.Body, "Text", isBold: true, alignment: TextAlignment.Middle);
            label.Wraps = false;
            label.MinFontSize = 16f;
            label.SceneObject.AddComponent<LayoutElement>(e => e.MinWidth = 20f);
        }
        var width = icon is null ? 0f : 46f;
        if (text != "")
            width += row.GetComponentInChildren<TextLabel>(includeInactive: true)!.PreferredSize.X;
        ground.Sized(MathF.Max(width + 64f, 200f), Sizes.ButtonHeight);
        return Clickable(ground, style is ButtonStyle.Accent or ButtonStyle.Danger ? SolidLook : CalmLook);
    }

    /// <summary>A square button with only an icon. Its name describes what the button does.</summary>
    public static Button IconButton(
        Component parent,
        Sprite icon,
        string name,
        ButtonStyle style = ButtonStyle.Normal,
        float size = Sizes.ButtonHeight
    )
    {
        var ground = ButtonGround(parent, name, style).Sized(size, size);
        Icon(ground, icon, size * 0.5f).At(0.5f, 0.5f);
        return Clickable(ground, style is ButtonStyle.Accent or ButtonStyle.Danger ? SolidLook : CalmLook);
    }

    /// <summary>A large button with its icon above the text, on translucent glass.</summary>
    public static Button TileButton(Component parent, string text, Sprite icon, string? name = null)
    {
        var glass = Glass(parent, name ?? text).Sized(210f, 132f);
        glass.CornerRadius = Sizes.Radius;
        Icon(glass, icon, 48f).At(0.5f, 1f, 0f, -24f);
        var words = Text(glass, text, 20f, "Text", isBold: true, alignment: TextAlignment.Middle).Filling(4f, 16f, 4f, 82f);
        words.Wraps = false;
        words.MinFontSize = 14f;
        return Clickable(glass);
    }

    /// <summary>A square glass button with only an icon. Its name describes what the button does.</summary>
    public static Button GlassButton(Component parent, Sprite icon, string name, float size = 84f)
    {
        var glass = Glass(parent, name).Sized(size, size);
        glass.CornerRadius = Sizes.Radius;
        Icon(glass, icon, size * 0.5f).At(0.5f, 0.5f);
        return Clickable(glass);
    }

    /// <summary>Turns an image into a button.</summary>
    public static Button Clickable(Image ground, SelectableLook? look = null) =>
        ground.SceneObject.AddComponent<Button>(b => (b.TargetGraphic, b.Look) = (ground, look ?? CalmLook));

    /// <summary>Disables the button while the field is empty.</summary>
    public static Button Needing(this Button button, InputField field)
    {
        button.SceneObject.AddComponent<NeedsText>(n => (n.Button, n.Field) = (button, field));
        return button;
    }

    /// <summary>One of several tabs to choose from. Give them the same <see cref="ToggleGroup"/>.</summary>
    public static Toggle Tab(Component parent, string text, ToggleGroup group, bool isOn = false, Sprite? icon = null)
    {
        var ground = Fill(parent, text, Palette.Card with { A = 0f }, Sizes.Radius);
        var mark = Fill(ground, "Mark", Palette.Accent, 3f);
        (mark.RectOf().AnchorMin, mark.RectOf().AnchorMax, mark.RectOf().Pivot) = (new(0f, 0f), new(1f, 0f), new(0.5f, 0f));
        (mark.RectOf().SizeDelta, mark.RectOf().AnchoredPosition, mark.CatchesPointer) = (new(-36f, 5f), new(0f, 2f), false);
        var row = Row(ground, "Content", 12f).Filling(8f, 0f, 8f, 0f); // Keeps the texts of narrow tabs apart.
        row.Alignment = TextAlignment.Middle;
        row.FillsAcross = false;
        if (icon is not null)
            Icon(row, icon, 30f);
        var label = Text(row, text, Sizes.Body, "Text", isBold: true);
        label.Wraps = false;
        label.MinFontSize = 16f;
        label.SceneObject.AddComponent<LayoutElement>(e => e.MinWidth = 20f);
        ground.Sized(label.PreferredSize.X + (icon is null ? 56f : 98f), 68f);
        return ground.SceneObject.AddComponent<Toggle>(t =>
        {
            t.TargetGraphic = ground;
            t.Look = CalmLook;
            t.Mark = mark;
            t.Group = group;
            t.IsOn = isOn;
        });
    }

    /// <summary>Tabs side by side, with the first one selected.</summary>
    public static Toggle[] Tabs(Component parent, params ReadOnlySpan<string> texts)
    {
        var row = Row(parent, "Tabs", 8f).Sized(0f, 68f);
        var group = row.SceneObject.AddComponent<ToggleGroup>();
        row.SceneObject.AddComponent<TabSwitching>();
        var tabs = new Toggle[texts.Length];
        for (var i = 0; i < texts.Length; i++)
            tabs[i] = Tab(row, texts[i], group, isOn: i == 0);
        return tabs;
    }

    static Image ButtonGround(Component parent, string name, ButtonStyle style)
    {
        var ground = Fill(
            parent,
            name,
            style switch
            {
                ButtonStyle.Accent => Palette.Accent,
                ButtonStyle.Danger => Palette.Bad,
                ButtonStyle.Quiet => Palette.Raised with { A = 0f },
                _ => Palette.Raised,
            },
            Sizes.Radius
        );
        if (style == ButtonStyle.Accent)
            ground.LowerColor = Palette.AccentLow;
        if (style == ButtonStyle.Normal)
            Edge(ground);
        return ground;
    }
}
