namespace ZarnKit;

public static partial class Kit
{
    /// <summary>Default width of a page. It fits even into the narrowest window.</summary>
    const float MaxPageWidth = 1740f;

    /// <summary>A bar along the upper edge of a page: a back button, the title, and room for amounts and buttons on the right.</summary>
    public static HorizontalLayout TopBar(Component parent, string title, out Button back)
    {
        var bar = Fill(parent, "Top bar", Palette.BackLow with { A = 0.55f });
        var rect = bar.RectOf();
        rect.AnchorMin = new(0f, 1f);
        rect.AnchorMax = new(1f, 1f);
        rect.Pivot = new(0.5f, 1f);
        rect.AnchoredPosition = default;
        rect.SizeDelta = new(0f, Sizes.TopBarHeight);
        var row = bar.SceneObject.AddComponent<HorizontalLayout>(l =>
        {
            l.Spacing = Sizes.Gap;
            l.Padding = new(Sizes.Edge, 0f, Sizes.Edge, 0f);
            l.Alignment = TextAlignment.Left;
            l.FillsAcross = false;
        });
        back = IconButton(row, Icons.Back, "Back", ButtonStyle.Quiet, 68f).AsBack();
        var label = Title(row, title).Growing();
        label.Wraps = false;
        return row;
    }

    /// <summary>
    /// A large window over the dimmed lobby, with a back button and a title. Add widgets to its content, and connect the back button to the
    /// method that closes the window. Without a height, it reaches from the top bar to the lower edge.
    /// </summary>
    /// <param name="root">Object that the window manager activates and deactivates.</param>
    public static Page Page(Component root, string title, float width = MaxPageWidth, float height = 0f)
    {
        const float headHeight = 92f;
        root.SceneObject.AddComponent<FadeIn>();
        Fill(root, "Veil", Palette.Veil).Filling();
        var window = Panel(root, "Window");
        window.Color = window.Color with { A = 1f };
        var rect = window.RectOf();
        if (height > 0f)
            window.Sized(width, height).At(0.5f, 0.5f);
        else
        {
            rect.AnchorMin = new(0.5f, 0f);
            rect.AnchorMax = new(0.5f, 1f);
            rect.OffsetMin = new(-width / 2f, Sizes.Edge / 2f);
            rect.OffsetMax = new(width / 2f, -Sizes.TopBarHeight);
        }
        var back = IconButton(window, Icons.Back, "Close", ButtonStyle.Quiet, 68f).At(0f, 1f, 20f, -14f).AsBack();
        var heading = Title(window, title).Sized(600f, 68f).At(0f, 1f, 104f, -14f);
        heading.Wraps = false;
        heading.MinFontSize = 26f;
        return new(window, heading, back, Area(window, "Content").Filling(0f, 0f, 0f, headHeight));
    }

    /// <summary>A page at the left edge, as narrow as the lobby's side panes, so that the car stays visible.</summary>
    public static Page SidePage(Component root, string title)
    {
        var page = Page(root, title, Sizes.SideWidth);
        root.Transform.Find("Veil")!.GetComponent<Image>()!.Color = Palette.Veil with { A = 0.45f };
        var rect = page.Window.RectOf();
        rect.AnchorMin = default;
        rect.AnchorMax = new(0f, 1f);
        rect.OffsetMin = new(Sizes.Edge, Sizes.Edge / 2f);
        rect.OffsetMax = new(Sizes.Edge + Sizes.SideWidth, -Sizes.TopBarHeight);
        return page;
    }

    /// <summary>Spins while the player has to wait.</summary>
    public static Image Spinner(Component parent, float size = 110f)
    {
        var rail = Fill(parent, "Spinner", Palette.Text with { A = 0.08f }, size).Sized(size, size).At(0.5f, 0.5f);
        var arc = Fill(rail, "Arc", Palette.Accent).Filling();
        arc.Fill = ImageFill.Radial;
        arc.FillAmount = 0.28f;
        rail.OutlineWidth = size * 0.1f;
        arc.OutlineWidth = size * 0.1f;
        arc.SceneObject.AddComponent<Spinning>();
        return rail;
    }

    /// <summary>A window over a dimmed page. Its content lies between the text and the buttons.</summary>
    public static Dialog Dialog(Component parent, string title, string text, float width = 820f, string? name = null)
    {
        var veil = Fill(parent, name ?? title, Palette.Veil).Filling();
        var window = Panel(veil, "Window").Sized(width, 300f).At(0.5f, 0.5f);
        window.Color = window.Color with { A = 1f };
        var column = window.SceneObject.AddComponent<VerticalLayout>(l =>
            (l.Spacing, l.Padding) = (Sizes.WideGap, new(44f, 40f, 44f, 40f))
        );
        window.SceneObject.AddComponent<ContentFitter>();
        window.SceneObject.GetComponent<LayoutElement>()!.PreferredHeight = -1f;
        var heading = Heading(column, title, "Title");
        var body = Text(column, text, Sizes.Body, "Text", color: Palette.Muted);
        var content = Column(column, "Content");
        content.Hidden();
        var buttons = Row(column, "Buttons").Sized(0f, Sizes.ButtonHeight);
        buttons.Alignment = TextAlignment.Right;
        veil.SceneObject.AddComponent<FadeIn>(a => a.Window = window.RectOf());
        return new(veil, window, heading, body, content, buttons);
    }
}

/// <summary>The parts of a window made by <see cref="Kit.Dialog"/>. The content is inactive: activate it after adding something.</summary>
public sealed record Dialog(Image Veil, Image Window, TextLabel Title, TextLabel Text, VerticalLayout Content, HorizontalLayout Buttons);

/// <summary>The parts of a window made by <see cref="Kit.Page"/>. The content is the whole area below the title, without margins.</summary>
public sealed record Page(Image Window, TextLabel Title, Button Back, RectTransform Content);
