using Nimbo.Core;

namespace Nimbo.UI;

public sealed partial class StoreWindow
{
    const int MostStores = 10;
    const float Width = 1740f, HeadHeight = 92f;

    internal static void Build(RectTransform root)
    {
        root.SceneObject.AddComponent<Appearing>();
        Kit.Fill(root, "Veil", Palette.Veil).Filling();
        var panel = Kit.Panel(root, "Window");
        panel.Color = panel.Color with { A = 1f };
        var rect = panel.RectOf();
        (rect.AnchorMin, rect.AnchorMax) = (new(0.5f, 0f), new(0.5f, 1f));
        (rect.OffsetMin, rect.OffsetMax) = (new(-Width / 2f, Sizes.Edge / 2f), new(Width / 2f, -Sizes.TopBarHeight));

        var close = Kit.IconButton(panel, Icons.Back, "Close", ButtonStyle.Quiet, 68f).At(0f, 1f, 20f, -14f).AsBack();
        var heading = Kit.Title(panel, "STORE").Sized(600f, 68f).At(0f, 1f, 104f, -14f);
        heading.Wraps = false;
        var boxes = Kit.Button(panel, "MY BOXES", icon: Icons.Gift, name: "Boxes").Sized(330f, 64f).At(1f, 1f, -Sizes.Margin, -16f);
        var count = Kit.Text(boxes.GetComponentInChildren<HorizontalLayout>(includeInactive: true)!, "", Sizes.Body, "Count", isBold: true,
            color: Palette.Gold);
        count.Wraps = false;

        var titles = Kit.List(panel, "Stores", 6f).Sized(StoreTitle.Width + 26f);
        var side = titles.RectOf();
        (side.AnchorMin, side.AnchorMax) = (new(0f, 0f), new(0f, 1f));
        (side.OffsetMin, side.OffsetMax) = (new(16f, 20f), new(16f + StoreTitle.Width + 26f, -HeadHeight));
        var group = titles.SceneObject.AddComponent<ToggleGroup>();
        titles.SceneObject.AddComponent<TabTurning>();
        var shelves = Kit.List(panel, "Shelves", 36f).Filling(StoreTitle.Width + 56f, 20f, 20f, HeadHeight);
        var window = root.SceneObject.AddComponent<StoreWindow>(w =>
        {
            (w.TitleGroup, w.BoxCount) = (group, count);
            (w.Shelves, w.ShelvesGroup) = (shelves, shelves.SceneObject.AddComponent<CanvasGroup>());
            w.storeAreaPrefab = StoreAreaPrefab.Add(root).Hidden();
            w.TitleScroller = titles.SceneObject.AddComponent<StoreTitleScroller>(s =>
                (s.Root, s.PoolCount, s.Direction) = (titles.Content!, MostStores, ScrollerSide.VERTICAL));
        });
        close.Calls(window, nameof(CloseStore));
        boxes.Calls(window, nameof(ShowBoxes));
    }
}
