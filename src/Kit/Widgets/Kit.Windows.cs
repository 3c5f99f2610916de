namespace ZarnKit;

public static partial class Kit
{
    /// <summary>Over the page's upper edge: a way back, the title, and room for amounts and buttons at the right.</summary>
    public static HorizontalLayout TopBar(Component parent, string title, out Button back)
    {
        var bar = Fill(parent, "Top bar", Palette.BackLow with { A = 0.55f });
        var rect = bar.RectOf();
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0f, 1f), new(1f, 1f), new(0.5f, 1f));
        (rect.AnchoredPosition, rect.SizeDelta) = (default, new(0f, Sizes.TopBarHeight));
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

    /// <summary>Turns until whatever it stands for is done.</summary>
    public static Image Spinner(Component parent, float size = 110f)
    {
        var rail = Fill(parent, "Spinner", Palette.Text with { A = 0.08f }, size).Sized(size, size).At(0.5f, 0.5f);
        var arc = Fill(rail, "Arc", Palette.Accent).Filling();
        (arc.Fill, arc.FillAmount) = (ImageFill.Radial, 0.28f);
        (rail.OutlineWidth, arc.OutlineWidth) = (size * 0.1f, size * 0.1f);
        arc.SceneObject.AddComponent<Turning>();
        return rail;
    }

    /// <summary>A window over a dimmed page; add to the column between its text and its buttons. Starts hidden.</summary>
    public static Dialog Dialog(Component parent, string title, string text, float width = 820f, string? name = null)
    {
        var veil = Fill(parent, name ?? title, Palette.Veil).Filling();
        var window = Panel(veil, "Window").Sized(width, 300f).At(0.5f, 0.5f);
        window.Color = window.Color with { A = 1f };
        var column = window.SceneObject.AddComponent<VerticalLayout>(l =>
            (l.Spacing, l.Padding) = (Sizes.WideGap, new(44f, 40f, 44f, 40f)));
        window.SceneObject.AddComponent<ContentFitter>();
        window.SceneObject.GetComponent<LayoutElement>()!.PreferredHeight = -1f;
        var heading = Heading(column, title, "Title");
        var body = Text(column, text, Sizes.Body, "Text", color: Palette.Muted);
        var content = Column(column, "Content");
        content.Hidden();
        var buttons = Row(column, "Buttons").Sized(0f, Sizes.ButtonHeight);
        buttons.Alignment = TextAlignment.Right;
        veil.SceneObject.AddComponent<Appearing>(a => a.Window = window.RectOf());
        return new(veil, window, heading, body, content, buttons);
    }
}

/// <summary>The parts of a window made by <see cref="Kit.Dialog"/>. What is added to the content needs it switched on.</summary>
public sealed record Dialog(Image Veil, Image Window, TextLabel Title, TextLabel Text, VerticalLayout Content, HorizontalLayout Buttons);
