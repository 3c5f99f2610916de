namespace ZarnStudios;

public sealed partial class GaragePanel
{
    const float TileWidth = 196f, TileHeight = 132f;

    public static GaragePanel Add(Component canvas)
    {
        var page = Kit.Area(canvas, "Garage").Filling();
        page.SceneObject.AddComponent<CanvasGroup>();
        var tiles = Kit.Row(page, "Tiles", 14f).Sized(1300f, TileHeight).At(0f, 0f, Sizes.Edge, Sizes.Edge).SlidingIn(0f, -50f);
        tiles.FillsAcross = false;
        var race = LobbyLook.NextButton(page, "RACE");
        MainPanel.Add(page);
        GarageDoorCanvas.Add(page);
        return page.SceneObject.AddComponent<GaragePanel>(p =>
        {
            p.selectMainModeButton = race;
            p.showRoomButton = Tile("SHOWROOM", Icons.Car);
            p.upgradeButton = Tile("UPGRADE", Icons.Engine);
            p.customizeButton = Tile("CUSTOMIZE", Icons.Brush);
            p.inventoryCustomizeButton = Tile("INVENTORY", Icons.Bag);
            p.goalsButton = Tile("GOALS", Icons.Trophy);
            p.goalRedDot = GoalsPanel.RedDot(p.goalsButton).SceneObject;
        });

        Button Tile(string text, Sprite icon)
        {
            var glass = Kit.Glass(tiles, text).Sized(TileWidth, TileHeight);
            glass.CornerRadius = Sizes.Radius;
            Kit.Icon(glass, icon, 48f).At(0.5f, 1f, 0f, -24f);
            var words = Kit.Text(glass, text, 24f, "Text", isBold: true, alignment: TextAlignment.Middle).Sized(TileWidth - 20f, 34f)
                .At(0.5f, 0f, 0f, 16f);
            (words.Wraps, words.MinFontSize) = (false, 14f);
            return Kit.Clickable(glass);
        }
    }
}
