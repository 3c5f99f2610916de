using Nimbo.UI;

namespace ZarnStudios;

/// <summary>Puts all pages of the lobby onto their canvases and gives them to the page switcher.</summary>
public static class Lobby
{
    /// <summary>
    /// Sorting order of the loading covers: above everything but ads, because the player must not press anything while waiting.
    /// </summary>
    const int CoverOrder = Popups.CanvasOrder + 10;

    public static void Place()
    {
        var canvas = Kit.Canvas("Interface");
        var windows = Kit.Canvas("Windows", TopPanel.CanvasOrder + 10);
        windows.SceneObject.AddComponent<CanvasRoot>();
        HallDimming.Add(canvas);
        var pages = new SceneObject(nameof(GamePlayUIManager)).AddComponent<GamePlayUIManager>(p =>
        {
            p.popupPanel = PopupPanel.AddNotices();
            p.fadeLoadingScreen = FadeLoadingPanel.Add(Kit.Canvas("Loading", CoverOrder));
            p.dataLoadingPanel = AddDataCover();
        });
        pages.topPanel = TopPanel.Add();
        pages.garagePanel = GaragePanel.Add(canvas);
        LobbyChat.Add(pages.garagePanel, windows);
        pages.customizePanel = CustomizePanel.Add(canvas);
        pages.upgradePanel = UpgradePanel.Add(canvas);
        pages.inventoryPanel = InventoryPanel.Add(canvas);
        pages.selectModePanel = SelectModePanel.Add(canvas).Hidden();
        pages.goalsPanel = GoalsPanel.Add(canvas);
        pages.rewardsPanel = RewardsPanel.Add(canvas);
        pages.settingsPanel = SettingsPanel.Add(canvas);
        pages.storePanel = StorePanel.Add(canvas);
        pages.SceneObject.AddComponent<PaidProducts>();
        TutorialPanel.Add();
        pages.profilePanel = ProfilePanel.Add(canvas);
        DrivingPages.Place(pages);
    }

    static SceneObject AddDataCover()
    {
        var veil = Kit.Fill(Kit.Canvas("Fetching data", CoverOrder - 1, takesFocus: false), "Veil", Palette.Veil).Filling();
        Kit.Spinner(veil);
        veil.SceneObject.AddComponent<FadeIn>();
        return veil.Hidden().SceneObject;
    }
}
