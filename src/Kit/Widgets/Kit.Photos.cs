using System.Numerics;

namespace ZarnKit;

public static partial class Kit
{
    /// <summary>Vertical position of a card's lock, as a share of the card's height. It lies between the rewards and the title.</summary>
    const float LockHeight = 0.62f;

    /// <summary>A photograph, cropped to the shape of its widget.</summary>
    public static PhotoView Photo(Component parent, string photo, float radius = 0f) =>
        Fill(parent, "Photo", Color.Clear, radius)
            .SceneObject.AddComponent<PhotoView>(p =>
            {
                p.GetComponent<Image>()!.IsCropped = true;
                p.Photo = photo;
            });

    /// <summary>A photograph with an italic title over it. Listen to its <see cref="PhotoCard.Button"/> for clicks.</summary>
    public static PhotoCard PhotoCard(Component parent, string photo, string title, string detail = "", string? name = null)
    {
        var ground = Fill(parent, name ?? title, Palette.Raised, Sizes.Radius).Sized(480f, 300f);
        ground.LowerColor = Palette.Sunk;
        ground.ShadowSize = 26f;
        var view = Photo(ground, photo, Sizes.Radius).Filling();
        view.GetComponent<Image>()!.CatchesPointer = false;
        var shade = Fill(ground, "Shade", Palette.BackLow with { A = 0f }, Sizes.Radius);
        shade.LowerColor = Palette.BackLow with { A = 0.94f };
        shade.CatchesPointer = false;
        (shade.RectOf().AnchorMin, shade.RectOf().AnchorMax) = (Vector2.Zero, new(1f, 0.66f));
        shade.RectOf().SizeDelta = Vector2.Zero;

        var words = Column(ground, "Words", 0f);
        (words.RectOf().AnchorMin, words.RectOf().AnchorMax, words.RectOf().Pivot) = (Vector2.Zero, new(1f, 0f), Vector2.Zero);
        (words.RectOf().SizeDelta, words.RectOf().AnchoredPosition) = (new(-44f, 10f), new(22f, 16f));
        words.SceneObject.AddComponent<ContentFitter>();
        var heading = Text(words, title, 38f, "Title", isBold: true, frame: "<i>{0}</i>");
        var caption = Text(words, detail, Sizes.Caption, "Detail", color: Palette.Text with { A = 0.78f });
        foreach (var label in (TextLabel[])[heading, caption])
        {
            label.Wraps = false;
            label.MinFontSize = 16f;
        }

        var corner = Row(ground, "Corner", 10f);
        (corner.RectOf().AnchorMin, corner.RectOf().AnchorMax, corner.RectOf().Pivot) = (new(0f, 1f), Vector2.One, new(0.5f, 1f));
        (corner.RectOf().SizeDelta, corner.RectOf().AnchoredPosition) = (new(-28f, 40f), new(0f, -14f));
        corner.Alignment = TextAlignment.Right;
        corner.FillsAcross = false;

        var locked = Fill(ground, "Locked", Palette.BackLow with { A = 0.62f }, Sizes.Radius).Filling();
        locked.CatchesPointer = false;
        Icon(locked, Icons.Lock, 42f, Palette.Text).At(0.5f, LockHeight, 0f, 24f);
        var reason = Text(locked, "", Sizes.Caption, "Reason", isBold: true, alignment: TextAlignment.Middle);
        var line = reason.RectOf();
        line.AnchorMin = new(0f, LockHeight);
        line.AnchorMax = new(1f, LockHeight);
        line.SizeDelta = new(-44f, 30f);
        line.AnchoredPosition = new(0f, -18f);
        reason.Wraps = false;
        reason.MinFontSize = 16f;
        locked.Hidden();
        var edge = Fill(ground, "Chosen", Palette.Accent, Sizes.Radius + 3f).FillingAll(-3f);
        edge.OutlineWidth = 5f;
        edge.CatchesPointer = false;
        edge.Hidden();
        var button = Clickable(ground, CardLook);
        return ground.SceneObject.AddComponent<PhotoCard>(c =>
        {
            c.Button = button;
            c.Photo = view;
            c.Title = heading;
            c.Detail = caption;
            c.Corner = corner;
            c.Edge = edge;
            c.Lock = locked;
            c.Reason = reason;
        });
    }

    /// <summary>A dark, translucent pane.</summary>
    public static Image Glass(Component parent, string name = "Glass")
    {
        var glass = Fill(parent, name, Palette.Glass, Sizes.PanelRadius);
        glass.LowerColor = Palette.GlassLow;
        Edge(glass);
        return glass;
    }

    /// <summary>Dims the scene behind a page, most of all at the upper and lower edge, and blocks the pointer.</summary>
    public static Image Dimming(Component parent)
    {
        var all = Fill(parent, "Dimming", Palette.BackLow with { A = 0.35f }).Filling();
        var (top, bottom) = (Fill(all, "Top", Palette.BackLow with { A = 0.8f }), Fill(all, "Bottom", Palette.BackLow with { A = 0f }));
        top.LowerColor = Palette.BackLow with { A = 0f };
        bottom.LowerColor = Palette.BackLow with { A = 0.85f };
        (top.RectOf().AnchorMin, bottom.RectOf().AnchorMax) = (new(0f, 0.7f), new(1f, 0.4f));
        (top.RectOf().AnchorMax, bottom.RectOf().AnchorMin) = (Vector2.One, Vector2.Zero);
        (top.RectOf().SizeDelta, bottom.RectOf().SizeDelta) = (Vector2.Zero, Vector2.Zero);
        top.CatchesPointer = false;
        bottom.CatchesPointer = false;
        return all;
    }

    /// <summary>A glass pane along one side of the window, from the top bar down. It slides in when it's shown.</summary>
    public static Image SidePane(Component parent, float width, bool isLeft = true, string name = "Side")
    {
        var pane = Glass(parent, name);
        var rect = pane.RectOf();
        var x = isLeft ? 0f : 1f;
        rect.AnchorMin = new(x, 0f);
        rect.AnchorMax = new(x, 1f);
        rect.Pivot = new(x, 0.5f);
        (rect.OffsetMin, rect.OffsetMax) = (
            new(isLeft ? Sizes.Edge : -Sizes.Edge - width, Sizes.Edge),
            new(isLeft ? Sizes.Edge + width : -Sizes.Edge, -Sizes.TopBarHeight - Sizes.Gap)
        );
        return pane.SlidingIn(isLeft ? -80f : 80f);
    }

    /// <summary>Makes the widget slide in from this offset and fade in whenever it's shown.</summary>
    public static T SlidingIn<T>(this T widget, float fromX = -80f, float fromY = 0f)
        where T : Component
    {
        widget.SceneObject.AddComponent<SlidingIn>(s => s.From = new(fromX, fromY));
        return widget;
    }
}
