namespace ZarnKit;

public static partial class Kit
{
    /// <summary>A row of a list, as wide as the list. Widgets that you add to it appear at its right end.</summary>
    public static HorizontalLayout ListRow(Component parent, string text, string detail = "", Sprite? icon = null, string? name = null)
    {
        var ground = Card(parent, name ?? text).Sized(0f, Sizes.RowHeight);
        var row = ground.SceneObject.AddComponent<HorizontalLayout>(l =>
        {
            l.Spacing = 20f;
            l.Padding = new(24f, 0f, 24f, 0f);
            l.Alignment = TextAlignment.Left;
            l.FillsAcross = false;
        });
        if (icon is not null)
            Icon(row, icon, 36f, Palette.Muted);
        var words = Column(row, "Words", 0f).Growing();
        words.SceneObject.GetComponent<LayoutElement>()!.MinWidth = 80f;
        var label = Text(words, text, Sizes.Body, "Text", isBold: true);
        label.Wraps = false;
        label.MinFontSize = 18f;
        if (detail != "")
            Caption(words, detail, "Detail");
        return row;
    }

    /// <summary>A row that can be clicked.</summary>
    public static Button ListButton(Component parent, string text, string detail = "", Sprite? icon = null, string? name = null) =>
        Clickable(ListRow(parent, text, detail, icon, name).GetComponent<Image>()!);

    public static Slider SliderRow(
        Component parent,
        string text,
        float value = 0.5f,
        float min = 0f,
        float max = 1f,
        bool wholeNumbers = false,
        Sprite? icon = null
    )
    {
        var row = ListRow(parent, text, icon: icon);
        var slider = Slider(row, min, max, value, wholeNumbers).Sized(280f, 56f);
        var number = Text(row, "", Sizes.Body, "Value", isBold: true, color: Palette.Muted, alignment: TextAlignment.Right).Sized(84f, 40f);
        number.Wraps = false;
        number.HasEvenDigits = true;
        number.SceneObject.AddComponent<SliderNumber>(n => (n.Slider, n.Label) = (slider, number));
        return slider;
    }

    public static Slider Slider(
        Component parent,
        float min = 0f,
        float max = 1f,
        float value = 0f,
        bool wholeNumbers = false,
        string name = "Slider"
    )
    {
        const float knobSize = 36f;
        const float railHeight = 10f;
        // Taller than the rail, to be easy to hit with a thumb.
        var area = Fill(parent, name, Color.Clear).Sized(320f, 56f);
        var track = Area(area, "Way").Filling(knobSize * 0.5f, 0f, knobSize * 0.5f, 0f);
        var rail = Across(Fill(track, "Rail", Palette.Sunk, railHeight), railHeight);
        var fill = Across(Fill(track, "Fill", Palette.Accent, railHeight), railHeight);
        var knob = Fill(track, "Knob", Palette.Text, knobSize).Sized(knobSize, knobSize).At(0f, 0.5f);
        knob.RectOf().Pivot = new(0.5f, 0.5f);
        knob.ShadowSize = 12f;
        foreach (var part in (Image[])[rail, fill, knob])
            part.CatchesPointer = false;
        return area.SceneObject.AddComponent<Slider>(s =>
        {
            s.MinValue = min;
            s.MaxValue = max;
            s.WholeNumbers = wholeNumbers;
            s.TargetGraphic = knob;
            s.Look = SolidLook;
            s.FillRect = fill.RectOf();
            s.HandleRect = knob.RectOf();
            s.SetSilently(value);
        });
    }

    public static Toggle ToggleRow(Component parent, string text, bool isOn = false, string detail = "", Sprite? icon = null) =>
        Switch(ListRow(parent, text, detail, icon), isOn);

    public static Toggle Switch(Component parent, bool isOn = false, string name = "Switch")
    {
        const float width = 84f;
        const float height = 46f;
        const float inset = 5f;
        var ground = Fill(parent, name, Palette.Sunk, height).Sized(width, height);
        var lit = Fill(ground, "On", Palette.Accent, height).Filling();
        var track = Area(ground, "Way").FillingAll(inset);
        var knob = Fill(track, "Knob", Palette.Text, height).Sized(height - 2f * inset, height - 2f * inset).At(0f, 0.5f);
        lit.CatchesPointer = false;
        knob.CatchesPointer = false;
        return ground.SceneObject.AddComponent<Toggle>(t =>
        {
            t.TargetGraphic = ground;
            t.Look = CalmLook;
            t.Mark = lit;
            t.Knob = knob.RectOf();
            t.IsOn = isOn;
        });
    }

    public static DropDown DropDown(Component parent, int chosen, params ReadOnlySpan<string> options)
    {
        var ground = Fill(parent, "Drop-down", Palette.Sunk, Sizes.Radius).Sized(360f, Sizes.SmallButtonHeight);
        Edge(ground);
        var caption = Text(ground, "", Sizes.Body, "Caption").Filling(20f, 0f, 52f, 0f);
        caption.Wraps = false;
        caption.MinFontSize = 16f;
        Icon(ground, Icons.Down, 22f, Palette.Muted).At(1f, 0.5f, -18f);

        var list = Fill(ground, "Options", Palette.Raised, Sizes.Radius);
        list.ShadowSize = 40f;
        var view = List(list, "View", 0f).FillingAll(6f);
        view.Content!.GetComponent<LayoutGroup>()!.Padding = default;
        var row = Clickable(Fill(view.Content, "Option", Palette.Raised with { A = 0f }, 10f).Sized(0f, Sizes.SmallButtonHeight));
        Text(row, "", Sizes.Body).Filling(16f, 0f, 48f, 0f).Wraps = false;
        var mark = Icon(row, Icons.Check, 26f, Palette.Accent).At(1f, 0.5f, -16f).Hidden();
        row.Hidden();
        list.Hidden();
        var choices = options.ToArray();
        return ground.SceneObject.AddComponent<DropDown>(d =>
        {
            d.TargetGraphic = ground;
            d.Look = CalmLook;
            d.Caption = caption;
            d.List = list.RectOf();
            d.Row = row;
            d.SelectedMark = mark;
            d.SetOptions(choices);
            d.SetSilently(chosen);
        });
    }

    public static InputField Input(Component parent, string placeholder, bool isPassword = false, int limit = 0, string? name = null)
    {
        var ground = Fill(parent, name ?? placeholder, Palette.Sunk, Sizes.Radius).Sized(480f, Sizes.ButtonHeight);
        Edge(ground);
        var view = Area(ground, "View").Filling(22f, 0f, 22f, 0f);
        view.SceneObject.AddComponent<Mask>();
        var hint = Text(view, placeholder, Sizes.Body, "Placeholder", color: Palette.Muted).Filling();
        var label = Text(view, "", Sizes.Body, "Label").Filling();
        hint.Wraps = false;
        hint.Truncates = true;
        label.Wraps = false;
        var field = ground.SceneObject.AddComponent<InputField>(f =>
        {
            f.TargetGraphic = ground;
            f.Look = CalmLook;
            f.Label = label;
            f.Placeholder = hint;
            f.IsPassword = isPassword;
            f.CharacterLimit = limit;
        });
        UnknownCharactersNote.Add(field);
        return field;
    }

    /// <summary>Returns the fill of the bar. Change its fill amount, from 0 to 1, to show progress.</summary>
    public static Image ProgressBar(Component parent, float amount, Color? color = null, string name = "Progress")
    {
        var rail = Fill(parent, name, Palette.Sunk, 10f).Sized(320f, 16f);
        var fill = Fill(rail, "Fill", color ?? Palette.Accent, 10f).FillingAll(3f);
        fill.Fill = ImageFill.Horizontal;
        fill.FillAmount = amount;
        return fill;
    }

    static Image Across(Image bar, float height)
    {
        var rect = bar.RectOf();
        rect.AnchorMin = new(0f, 0.5f);
        rect.AnchorMax = new(1f, 0.5f);
        rect.SizeDelta = new(0f, height);
        return bar;
    }
}
