using System.Numerics;

namespace ZarnKit;

/// <summary>
/// Creates the widgets of all panels in a uniform look. Each method adds a widget to a parent and returns its main component. To position
/// it, chain the methods of <see cref="Placing"/>.
/// </summary>
public static partial class Kit
{
    /// <summary>A canvas that covers the whole window.</summary>
    /// <param name="takesFocus">Whether keys and gamepad can navigate the canvas. Turn this off while driving.</param>
    public static Canvas Canvas(string name, int order = 0, bool takesFocus = true)
    {
        Game.Current.Interface.FocusColor = Palette.Text;
        return SceneObject.NewRect(name).AddComponent<Canvas>(c => (c.SortingOrder, c.TakesFocus) = (order, takesFocus));
    }

    /// <summary>An empty rectangle to place other widgets in.</summary>
    public static RectTransform Area(Component parent, string name = "Area") =>
        (RectTransform)SceneObject.NewRect(name, parent.Transform).Transform;

    /// <summary>Covers the whole window: hides everything behind it and blocks the pointer.</summary>
    public static Image Cover(Component parent, string name)
    {
        var cover = Fill(parent, name, Palette.Back).Filling();
        cover.LowerColor = Palette.BackLow;
        return cover;
    }

    /// <summary>A plain colored rectangle.</summary>
    public static Image Fill(Component parent, string name, Color color, float radius = 0f) =>
        Area(parent, name).SceneObject.AddComponent<Image>(i => (i.Color, i.CornerRadius) = (color, radius));

    /// <summary>Background of a window or a side area.</summary>
    public static Image Panel(Component parent, string name = "Panel")
    {
        var panel = Fill(parent, name, Palette.Panel, Sizes.PanelRadius);
        panel.ShadowSize = 48f;
        Edge(panel);
        return panel;
    }

    /// <summary>Background of one of several similar things: a car, an offer, a mode.</summary>
    public static Image Card(Component parent, string name = "Card")
    {
        var card = Fill(parent, name, Palette.Card, Sizes.Radius);
        Edge(card);
        return card;
    }

    /// <summary>A card that can be clicked.</summary>
    public static Button CardButton(Component parent, string name = "Card") => Clickable(Card(parent, name));

    /// <summary>Children side by side.</summary>
    public static HorizontalLayout Row(Component parent, string name = "Row", float gap = Sizes.Gap, float margin = 0f) =>
        Area(parent, name)
            .SceneObject.AddComponent<HorizontalLayout>(l => (l.Spacing, l.Padding, l.Alignment) = (gap, new(margin), TextAlignment.Left));

    /// <summary>Children one below the other.</summary>
    public static VerticalLayout Column(Component parent, string name = "Column", float gap = Sizes.Gap, float margin = 0f) =>
        Area(parent, name).SceneObject.AddComponent<VerticalLayout>(l => (l.Spacing, l.Padding) = (gap, new(margin)));

    public static GridLayout Grid(
        Component parent,
        float cellWidth,
        float cellHeight,
        string name = "Grid",
        float gap = Sizes.Gap,
        int columns = 0
    ) =>
        Area(parent, name)
            .SceneObject.AddComponent<GridLayout>(l =>
                (l.CellSize, l.Spacing, l.Columns) = (new(cellWidth, cellHeight), new(gap), columns)
            );

    /// <summary>Takes up all remaining space in a row or column.</summary>
    public static RectTransform Spacer(Component parent) => Area(parent, "Spacer").Sized(1f, 1f).Growing();

    /// <summary>A scrolling list. Add its rows to <see cref="ScrollView.Content"/>.</summary>
    public static ScrollView List(Component parent, string name = "List", float gap = Sizes.Gap) =>
        Scrolling(parent, name, view => Column(view, "Content", gap).SceneObject);

    /// <summary>A row that scrolls sideways. Add its children to <see cref="ScrollView.Content"/>.</summary>
    public static ScrollView RowList(Component parent, string name = "List", float gap = Sizes.Gap)
    {
        var ground = Fill(parent, name, Color.Clear);
        ground.SceneObject.AddComponent<Mask>();
        var row = Row(ground, "Content", gap, margin: 8f);
        row.SceneObject.AddComponent<ContentFitter>(f => (f.FitsWidth, f.FitsHeight) = (true, false));
        var rect = row.RectOf();
        rect.AnchorMin = Vector2.Zero;
        rect.AnchorMax = new(0f, 1f);
        rect.Pivot = new(0f, 0.5f);
        rect.SizeDelta = Vector2.Zero;
        rect.AnchoredPosition = Vector2.Zero;
        return ground.SceneObject.AddComponent<ScrollView>(s => (s.Content, s.Horizontal, s.Vertical) = (rect, true, false));
    }

    /// <summary>A scrolling grid. Add its cells to <see cref="ScrollView.Content"/>.</summary>
    public static ScrollView GridList(Component parent, float cellWidth, float cellHeight, string name = "List", float gap = Sizes.Gap) =>
        Scrolling(parent, name, view => Grid(view, cellWidth, cellHeight, "Content", gap).SceneObject);

    static ScrollView Scrolling(Component parent, string name, Func<Component, SceneObject> makeContent)
    {
        const float barWidth = 6f;
        const float room = 18f;
        var ground = Fill(parent, name, Color.Clear);
        ground.SceneObject.AddComponent<Mask>();
        var content = makeContent(ground);
        content.AddComponent<ContentFitter>();
        // Leave room at the edges for the frame of a focused row, and for the scroll bar.
        content.GetComponent<LayoutGroup>()!.Padding = new(8f, 8f, room, 8f);
        var rect = (RectTransform)content.Transform;
        rect.AnchorMin = new(0f, 1f);
        rect.AnchorMax = Vector2.One;
        rect.Pivot = new(0.5f, 1f);
        rect.SizeDelta = Vector2.Zero;
        rect.AnchoredPosition = Vector2.Zero;

        var rail = Area(ground, "Rail");
        rail.AnchorMin = new(1f, 0f);
        rail.AnchorMax = Vector2.One;
        rail.OffsetMin = new(-barWidth, 8f);
        rail.OffsetMax = new(0f, -8f);
        var bar = Fill(rail, "Bar", Palette.Text with { A = 0.25f }, barWidth).Filling();
        bar.CatchesPointer = false;
        return ground.SceneObject.AddComponent<ScrollView>(s => (s.Content, s.Bar) = (rect, bar.RectOf()));
    }

    /// <summary>A thin bright outline that sets an area off from the dark background.</summary>
    static void Edge(Image area)
    {
        var edge = Fill(area, "Edge", Palette.Line, area.CornerRadius).Filling();
        edge.OutlineWidth = 1.5f;
        edge.CatchesPointer = false;
        edge.LowerColor = Palette.Line with { A = 0.02f };
        edge.SceneObject.AddComponent<LayoutElement>(e => e.IsIgnored = true);
    }
}
