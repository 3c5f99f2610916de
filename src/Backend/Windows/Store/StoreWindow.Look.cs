using Nimbo.Core;

namespace Nimbo.UI;

public sealed partial class StoreWindow
{
    const int MaxStores = 14;

    internal static void Build(RectTransform root)
    {
        var page = Kit.Page(root, "STORE");
        var boxes = Kit.Button(page.Window, "MY BOXES", icon: Icons.Gift, name: "Boxes").Sized(330f, 64f).At(1f, 1f, -Sizes.Margin, -16f);
        var count = Kit.Text(
            boxes.GetComponentInChildren<HorizontalLayout>(includeInactive: true)!,
            "",
            Sizes.Body,
            "Count",
            isBold: true,
            color: Palette.Gold
        );
        count.Wraps = false;

        var titles = Kit.List(page.Content, "Stores", 6f).Sized(StoreTitle.Width + 26f);
        var side = titles.RectOf();
        side.AnchorMin = new(0f, 0f);
        side.AnchorMax = new(0f, 1f);
        side.OffsetMin = new(16f, 20f);
        side.OffsetMax = new(16f + StoreTitle.Width + 26f, 0f);
        var group = titles.SceneObject.AddComponent<ToggleGroup>();
        titles.SceneObject.AddComponent<TabSwitching>();
        var shelves = Kit.List(page.Content, "Shelves", 36f).Filling(StoreTitle.Width + 56f, 20f, 20f, 0f);
        var window = root.SceneObject.AddComponent<StoreWindow>(w =>
        {
            w.TitleGroup = group;
            w.BoxCount = count;
            w.Shelves = shelves;
            w.ShelvesGroup = shelves.SceneObject.AddComponent<CanvasGroup>();
            w.storeAreaPrefab = StoreAreaPrefab.Add(root).Hidden();
            w.TitleScroller = titles.Rows<StoreTitleScroller>(MaxStores);
        });
        page.Back.Calls(window, nameof(CloseStore));
        boxes.Calls(window, nameof(ShowBoxes));
    }
}
