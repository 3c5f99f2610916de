namespace Nimbo.UI;

public sealed partial class ProfileWindows
{
    const float PictureSize = 168f;
    const float TabsHeight = 68f;
    const float TilesHeight = 116f;

    internal static void Build(RectTransform root)
    {
        var page = Kit.SidePage(root, "MY RECORD");
        var tabs = Kit.Tabs(page.Content, "INFO", "AVATAR");
        tabs[0].Transform.Parent!.GetComponent<RectTransform>()!.Pin(new(0f, 1f), new(28f, 0f), new(600f, TabsHeight));
        var window = root.SceneObject.AddComponent<ProfileWindows>();
        window.AllTabes =
        [
            .. tabs.Select(static (tab, i) => tab.SceneObject.AddComponent<ProfileTab>(t => t.TabTitle = (ProfileSection)i)),
        ];
        var info = Section("Info");
        window.BuildHead(info);
        window.BuildTiles(info);
        var cars = Kit.GridList(info, ProfileCarPrefab.Width, ProfileCarPrefab.Height, "Cars")
            .Filling(0f, 0f, -14f, PictureSize + TilesHeight + 2f * Sizes.Gap + 8f);
        var pictures = Section("Pictures");
        AvatarWindow.Add(pictures);
        window.Info = info.SceneObject;
        window.Avatar = pictures.SceneObject;
        window.profileCarRoot = cars.Content!;
        window.BuildChoice(page.Window);
        page.Back.Calls(window, nameof(CloseWindow));

        RectTransform Section(string name) => Kit.Area(page.Content, name).Filling(Sizes.Margin, 20f, Sizes.Margin, TabsHeight + 16f);
    }

    /// <summary>Builds the player's picture with the level beside it.</summary>
    void BuildHead(Component info)
    {
        const float wordsX = PictureSize + 36f;
        const float barWidth = Sizes.SideWidth - 2f * Sizes.Margin - wordsX;
        var frame = Kit.Fill(info, "Change picture", Palette.Raised, PictureSize).Sized(PictureSize, PictureSize).At(0f, 1f);
        profileButton = Kit.Clickable(frame);
        Picture = AvatarDrawer.Add(frame, PictureSize);
        var pen = Kit.Fill(frame, "Pen", Palette.Card, 52f).Sized(52f, 52f).At(1f, 0f);
        pen.CatchesPointer = false;
        Kit.Icon(pen, Icons.Edit, 26f).At(0.5f, 0.5f);
        levelText = Kit.Text(info, "Lv {0}", 60f, "Level", isBold: true, frame: "<i>{0}</i>").Sized(300f, 76f).At(0f, 1f, wordsX, -24f);
        fillBarLevelText = Kit.Text(info, "", Sizes.Body, "Experience", color: Palette.Muted, alignment: TextAlignment.Right)
            .Sized(400f, 40f)
            .At(1f, 1f, 0f, -52f);
        fillBar = Kit.ProgressBar(info, 0f);
        fillBar.Transform.Parent!.GetComponent<Image>()!.Sized(barWidth, 18f).At(0f, 1f, wordsX, -112f);
    }

    void BuildTiles(Component info)
    {
        var row = Kit.Row(info, "Record", Sizes.Gap);
        row.RectOf().Pin(new(0f, 1f), new(0f, -PictureSize - Sizes.Gap), new(Sizes.SideWidth - 2f * Sizes.Margin, TilesHeight));
        winRateText = Tile("Won");
        loseRateText = Tile("Lost");
        kmText = Tile("Driven");
        totalTimeText = Tile("Played");

        TextLabel Tile(string text)
        {
            var card = Kit.Card(row, text).Sized(0f, TilesHeight).Growing();
            var caption = Kit.Caption(card, text).Filling(12f, 12f, 12f, 66f);
            var value = Kit.Text(card, "", Sizes.Heading, "Value", isBold: true).Filling(12f, 48f, 12f, 12f);
            foreach (var label in (TextLabel[])[caption, value])
            {
                label.Wraps = false;
                label.MinFontSize = 15f;
                label.Alignment = TextAlignment.Middle;
            }
            return value;
        }
    }

    /// <summary>Builds the choice of pictures, which opens over the window.</summary>
    void BuildChoice(Component window)
    {
        var panel = Kit.Panel(window, "Choice of a picture").Filling();
        panel.Color = panel.Color with { A = 1f };
        customizePanelCloseButton = Kit.IconButton(panel, Icons.Back, "Close pictures", ButtonStyle.Quiet, 68f)
            .At(0f, 1f, 20f, -14f)
            .AsBack();
        var title = Kit.Title(panel, "MY PICTURE").Sized(760f, 68f).At(0f, 1f, 104f, -14f);
        title.Wraps = false;
        title.MinFontSize = 26f;
        AvatarWindow.Add(Kit.Area(panel, "Pictures").Filling(Sizes.Margin, 20f, Sizes.Margin, 100f));
        customizePanel = panel.Hidden().SceneObject;
    }
}
