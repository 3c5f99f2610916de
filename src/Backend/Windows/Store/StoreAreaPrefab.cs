using Nimbo.Core;

namespace Nimbo.UI;

/// <summary>A store's shelf: its name, with its items below.</summary>
public sealed class StoreAreaPrefab : Component
{
    [Authored]
    public TextLabel Title = null!;

    [Authored]
    public StoreContentScroller storeContentScroller = null!;

    [Runtime]
    public NimboStore Store { get; private set; } = null!;

    public void Display(NimboStore store)
    {
        Store = store;
        Title.Say(store.DisplayName);
        storeContentScroller.PoolCount = store.Items.Count; // The shelf itself doesn't scroll, so it can't reuse rows.
        storeContentScroller.Spawn(NimboScriptable.Get<StorePrefabs>().StoreItem, store.Items);
    }

    internal static StoreAreaPrefab Add(Component list)
    {
        var area = Kit.Column(list, "Shelf", 12f);
        var title = Kit.Text(area, "", Sizes.Heading, "Title", isBold: true, frame: "<i>{0}</i>").Sized(0f, 50f);
        var things = Kit.Grid(area, StoreItem.Width, StoreItem.Height, "Things", 14f);
        var scroller = things.SceneObject.AddComponent<StoreContentScroller>(s =>
            (s.Root, s.Direction) = (things.Transform, ScrollerSide.NONE)
        );
        // The scroller requires a scroll view, but only the window as a whole scrolls.
        things.SceneObject.AddComponent<ScrollView>(s => (s.Content, s.Vertical, s.Enabled) = (things.RectOf(), false, false));
        return area.SceneObject.AddComponent<StoreAreaPrefab>(a => (a.Title, a.storeContentScroller) = (title, scroller));
    }
}
