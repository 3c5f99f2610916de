using Nimbo.UI;

namespace ZarnStudios;

public sealed partial class GaragePanel
{
    public static GaragePanel Add(Component canvas)
    {
        var page = Kit.Area(canvas, "Garage").Filling();
        page.SceneObject.AddComponent<CanvasGroup>();
        CarSign.Add(page);
        var tiles = Kit.Row(page, "Tiles", 14f).Sized(1300f, 132f).At(0f, 0f, Sizes.Edge, Sizes.Edge).SlidingIn(0f, -50f);
        tiles.FillsAcross = false;
        var race = LobbyLook.NextButton(page, "RACE");
        MainPanel.Add(page);
        SocialButtons.Add(page);
        FPSButton.Add(page);
        GarageDoorCanvas.Add(page);
        return page.SceneObject.AddComponent<GaragePanel>(p =>
        {
            p.selectMainModeButton = race;
            p.showRoomButton = Tile("SHOWROOM", Icons.Car);
            p.upgradeButton = Tile("UPGRADE", Icons.Engine);
            p.customizeButton = Tile("CUSTOMIZE", Icons.Brush);
            p.inventoryCustomizeButton = Tile("INVENTORY", Icons.Bag);
            p.goalsButton = Tile("GOALS", Icons.Trophy);
            p.rewardsButton = Tile("REWARDS", Icons.Gift);
            BaseBadge.Add<RewardsBadge>(p.rewardsButton);
            p.goalRedDot = GoalsPanel.RedDot(p.goalsButton).SceneObject;
        });

        Button Tile(string text, Sprite icon) => Kit.TileButton(tiles, text, icon);
    }
}
