namespace ZarnStudios;

public sealed partial class StorePanel
{
    const float Gap = 18f, Margin = 28f;

    /// <summary>The packs' tags, in the order of the tabs.</summary>
    static readonly string[] Tags = ["cash", "gold", "unique"];

    public static StorePanel Add(Component canvas)
    {
        var page = LobbyLook.Page(canvas, "Currency store");
        var pane = Kit.SidePane(page, LobbyLook.SideWidth);
        var tabs = LobbyLook.Tabs(pane, "CASH", "GOLD", "GEMS");
        var areas = Tags.Select((tag, i) =>
        {
            var grid = Kit.Grid(pane, StoreProduct.Width, StoreProduct.Height, tag, Gap, columns: 3).Filling(Margin, 24f, Margin, 104f);
            return i == 0 ? grid.RectOf() : grid.Hidden().RectOf();
        }).ToArray();
        var store = LobbyLook.NextButton(page, "PARTS AND BOXES", "Store");
        var closed = Kit.Glass(page, "Closed").Sized(420f, 110f).At(1f, 0f, -Sizes.Edge, Sizes.Edge + 122f).Hidden();
        Kit.Text(closed, "Money packs aren't sold here. Races and goals earn you all you need.", 22f, color: Palette.Muted)
            .Filling(24f, 12f, 24f, 12f);
        var panel = page.SceneObject.AddComponent<StorePanel>(p =>
            (p.tabs, p.areas, p.storeButton, p.closedHint) = (tabs, areas, store, closed.SceneObject));
        return panel.Hidden();
    }
}
