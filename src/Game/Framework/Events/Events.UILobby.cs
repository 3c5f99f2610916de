using Nimbo;

namespace ZarnStudios;

public static partial class Events
{
    /// <summary>Lobby, garage, showroom, customization and inventory interface actions.</summary>
    public static class UILobby
    {
        /// <summary>The garage's mode-select button was pressed: open the mode selection.</summary>
        public static Event SelectMainModeButtonClicked = new(nameof(SelectMainModeButtonClicked));

        /// <summary>A car was chosen in the showroom list (car item ID): show and price it.</summary>
        public static Event<string> ShowRoomCarSelected = new(nameof(ShowRoomCarSelected));

        /// <summary>Buy the given showroom car (car item ID): open the purchase pop-up.</summary>
        public static Event<string> BuyCar = new(nameof(BuyCar));

        /// <summary>A customization category was chosen (category ID): load its catalog.</summary>
        public static Event<string> CustomizeCatalogButtonClicked = new(nameof(CustomizeCatalogButtonClicked));

        /// <summary>Put an item on a car (item ID, car item ID, match ID, network ID). Also raised when stored looks are loaded.</summary>
        public static Event<string, string, Guid, uint> CustomizeItemButtonClicked = new(nameof(CustomizeItemButtonClicked));

        /// <summary>Show a stored item on the character (gender, item ID, match ID, network ID).</summary>
        public static Event<string, string, Guid, uint> CharItemButtonClicked = new(nameof(CharItemButtonClicked));

        /// <summary>The catalog of a customization category was loaded (its items): fill the panel.</summary>
        public static Event<List<NimboItem>> CustomizeCatalogChanged = new(nameof(CustomizeCatalogChanged));

        /// <summary>An inventory category was chosen (category ID).</summary>
        public static Event<string> InventoryCatalogButtonClicked = new(nameof(InventoryCatalogButtonClicked));

        /// <summary>An inventory item was tapped (item ID).</summary>
        public static Event<string> InventoryItemPrefabClicked = new(nameof(InventoryItemPrefabClicked));

        /// <summary>The show button of an inventory item was pressed (item ID).</summary>
        public static Event<string> InventoryShowButtonClicked = new(nameof(InventoryShowButtonClicked));

        /// <summary>A character category (gender, skin, hair) was chosen in the inventory.</summary>
        public static Event<string> INCharSelectCatalog = new(nameof(INCharSelectCatalog));

        /// <summary>A character item was chosen (item ID): change the character.</summary>
        public static Event<string> INCharSelectItem = new(nameof(INCharSelectItem));

        /// <summary>The character's gender changed (gender item).</summary>
        public static Event<string> ChangeCharGen = new(nameof(ChangeCharGen));

        /// <summary>The character's skin changed (skin color).</summary>
        public static Event<string> ChangeCharSkin = new(nameof(ChangeCharSkin));

        /// <summary>The character's hair changed (the hair).</summary>
        public static Event<SceneObject> ChangeCharHair = new(nameof(ChangeCharHair));

        /// <summary>A wardrobe category was chosen in the inventory.</summary>
        public static Event<string> INWardSelectCatalog = new(nameof(INWardSelectCatalog));

        /// <summary>A wardrobe item was chosen (item ID, the character root, match ID, network ID).</summary>
        public static Event<string, SceneObject, Guid, uint> INWardSelectItem = new(nameof(INWardSelectItem));

        /// <summary>The character's top changed (object of the new top).</summary>
        public static Event<SceneObject> ChangeWardDress = new(nameof(ChangeWardDress));

        /// <summary>The character's pants changed (object of the new pants).</summary>
        public static Event<SceneObject> ChangeWardPant = new(nameof(ChangeWardPant));

        /// <summary>The character's mask changed (object of the new mask).</summary>
        public static Event<SceneObject> ChangeWardMask = new(nameof(ChangeWardMask));

        /// <summary>The character's shoes changed (object of the new shoes).</summary>
        public static Event<SceneObject> ChangeWardShoe = new(nameof(ChangeWardShoe));

        /// <summary>The character's socks changed (object of the new socks).</summary>
        public static Event<SceneObject> ChangeWardSocks = new(nameof(ChangeWardSocks));

        /// <summary>The character's headband changed (object of the new headband).</summary>
        public static Event<SceneObject> ChangeWardEar = new(nameof(ChangeWardEar));

        /// <summary>The back button of the inventory's item view was pressed.</summary>
        public static Event InventoryShowBackButtonClicked = new(nameof(InventoryShowBackButtonClicked));

        /// <summary>The inventory no longer shows the character: switch off its camera.</summary>
        public static Event InventoryHideCharButtonClicked = new(nameof(InventoryHideCharButtonClicked));

        /// <summary>The inventory of a category was loaded (backend result, category): fill the panel.</summary>
        public static Event<NimboGetInventoryResult, string> InventoryCatalogLoadedDatas = new(nameof(InventoryCatalogLoadedDatas));

        /// <summary>The career page was shown.</summary>
        public static Event CareerPanelShowed = new(nameof(CareerPanelShowed));

        /// <summary>The career story page was shown.</summary>
        public static Event CareerStoryPanelShowed = new(nameof(CareerStoryPanelShowed));

        /// <summary>Enter the given story mission (story index).</summary>
        public static Event<int> CareerStoryEnter = new(nameof(CareerStoryEnter));

        /// <summary>Enter the given career race (race index).</summary>
        public static Event<int> CareerStoryRacingEnter = new(nameof(CareerStoryRacingEnter));

        /// <summary>Enter the current parking stage.</summary>
        public static Event CareerStoryParkingEnter = new(nameof(CareerStoryParkingEnter));

        /// <summary>An upgrade category was chosen (category).</summary>
        public static Event<string> UpgradeCategorySelected = new(nameof(UpgradeCategorySelected));

        /// <summary>The upgrade data of a category is ready (category): refresh the upgrade panel.</summary>
        public static Event<string> UpgradedCategorySelected = new(nameof(UpgradedCategorySelected));

        /// <summary>The custom (private) game page was shown.</summary>
        public static Event CustomPanelShowed = new(nameof(CustomPanelShowed));

        /// <summary>The create-room page was shown.</summary>
        public static Event CustomCreatePanelShowed = new(nameof(CustomCreatePanelShowed));

        /// <summary>The join-room page was shown.</summary>
        public static Event CustomJoinPanelShowed = new(nameof(CustomJoinPanelShowed));

        /// <summary>The back button of the custom game page was pressed.</summary>
        public static Event BackCustomButtonClicked = new(nameof(BackCustomButtonClicked));

        /// <summary>The online page was shown.</summary>
        public static Event OnlinePanelShowed = new(nameof(OnlinePanelShowed));

        /// <summary>An online race was chosen (race ID).</summary>
        public static Event<int> OnlineRaceButtonClicked = new(nameof(OnlineRaceButtonClicked));

        /// <summary>The back button of the online page was pressed.</summary>
        public static Event BackOnlineButtonClicked = new(nameof(BackOnlineButtonClicked));

        /// <summary>A race match was requested: show the waiting page.</summary>
        public static Event OnlineWaitingPanelShow = new(nameof(OnlineWaitingPanelShow));

        /// <summary>Go back to the garage page.</summary>
        public static Event GarageButtonClicked = new(nameof(GarageButtonClicked));

        /// <summary>The profile button was pressed.</summary>
        public static Event ProfileButtonClicked = new(nameof(ProfileButtonClicked));

        /// <summary>The back button of the career page was pressed.</summary>
        public static Event BackCareerButtonClicked = new(nameof(BackCareerButtonClicked));

        /// <summary>The back button of the career story page was pressed.</summary>
        public static Event BackCareerStoryButtonClicked = new(nameof(BackCareerStoryButtonClicked));

        /// <summary>The back button of the inventory was pressed.</summary>
        public static Event BackInventoryButtonClicked = new(nameof(BackInventoryButtonClicked));

        /// <summary>Go back from a customization category to the customize page.</summary>
        public static Event BackToCustomize = new(nameof(BackToCustomize));

        /// <summary>Go back from the goals page.</summary>
        public static Event BackToGoals = new(nameof(BackToGoals));

        /// <summary>Show the loading overlay while data is fetched.</summary>
        public static Event ShowLoadingDataPanel = new(nameof(ShowLoadingDataPanel));

        /// <summary>Hide the loading overlay.</summary>
        public static Event HideLoadingDataPanel = new(nameof(HideLoadingDataPanel));

        /// <summary>A garage car slot was selected (slot index).</summary>
        public static Event<int> GarageCarSelected = new(nameof(GarageCarSelected));

        /// <summary>The garage's customize button was pressed.</summary>
        public static Event CustomizeButtonClicked = new(nameof(CustomizeButtonClicked));

        /// <summary>The garage's upgrade button was pressed.</summary>
        public static Event UpgradeButtonClicked = new(nameof(UpgradeButtonClicked));

        /// <summary>The garage's inventory button was pressed.</summary>
        public static Event InventoryButtonClicked = new(nameof(InventoryButtonClicked));

        /// <summary>
        /// The player's current car changed, or the garage's cars have been loaded: load the customization, and prepare the garage if
        /// necessary.
        /// </summary>
        public static Event CurrentCarIdChanged = new(nameof(CurrentCarIdChanged));

        /// <summary>The settings button was pressed.</summary>
        public static Event SettingsButtonClicked = new(nameof(SettingsButtonClicked));

        /// <summary>The goals button was pressed.</summary>
        public static Event GoalsButtonClicked = new(nameof(GoalsButtonClicked));

        /// <summary>The rewards button was pressed.</summary>
        public static Event RewardsButtonClicked = new(nameof(RewardsButtonClicked));

        /// <summary>The back button of the create-room page was pressed.</summary>
        public static Event BackCustomCreateButtonClicked = new(nameof(BackCustomCreateButtonClicked));

        /// <summary>The back button of the join-room page was pressed.</summary>
        public static Event BackCustomJoinButtonClicked = new(nameof(BackCustomJoinButtonClicked));

        /// <summary>Open the store's shelf with the resources for the part on the upgrade page.</summary>
        public static Event CurrencyShopButtonClicked = new(nameof(CurrencyShopButtonClicked));

        /// <summary>The store button was pressed.</summary>
        public static Event StoreButtonClicked = new(nameof(StoreButtonClicked));

        /// <summary>Continue after the reward screen.</summary>
        public static Event GenericRewardContinueButtonClicked = new(nameof(GenericRewardContinueButtonClicked));

        // Only scripts raise the following events.

        /// <summary>The displayed customization item changed.</summary>
        public static Event<NimboItem> CustomizeItemChanged = new(nameof(CustomizeItemChanged));

        /// <summary>Drive in the chosen online race (race ID).</summary>
        public static Event<int> OnlineRaceDriveButtonClicked = new(nameof(OnlineRaceDriveButtonClicked));

        /// <summary>The drive button was pressed (true for the one on the main page).</summary>
        public static Event<bool> GoRaceButtonClicked = new(nameof(GoRaceButtonClicked));

        // Nothing in the game listens to the following events.

        /// <summary>The sell button of an inventory item was pressed.</summary>
        public static Event<string> InventorySellButtonClicked = new(nameof(InventorySellButtonClicked));

        /// <summary>Show the character page of the inventory (category).</summary>
        public static Event<string> InventoryShowCharButtonClicked = new(nameof(InventoryShowCharButtonClicked));

        /// <summary>Show the wardrobe page of the inventory (category).</summary>
        public static Event<string> InventoryShowWardButtonClicked = new(nameof(InventoryShowWardButtonClicked));

        /// <summary>The select button of an inventory item was pressed.</summary>
        public static Event<string> InventorySelectButtonClicked = new(nameof(InventorySelectButtonClicked));

        public static Event<string, double> CurrencyUpdated = new(nameof(CurrencyUpdated));

        /// <summary>Go back to the main page.</summary>
        public static Event MainButtonClicked = new(nameof(MainButtonClicked));

        /// <summary>The watch-to-earn button was pressed.</summary>
        public static Event WatchToEarnButtonClicked = new(nameof(WatchToEarnButtonClicked));

        public static Event HideWatchToEarnButtonClicked = new(nameof(HideWatchToEarnButtonClicked));

        /// <summary>The player's gameplay car was spawned.</summary>
        public static Event RaceCarSpawned = new(nameof(RaceCarSpawned));

        /// <summary>The roulette button was pressed.</summary>
        public static Event RouletteButtonClicked = new(nameof(RouletteButtonClicked));

        public static Event HideRouletteButtonClicked = new(nameof(HideRouletteButtonClicked));
        public static Event HideSettingsButtonClicked = new(nameof(HideSettingsButtonClicked));

        /// <summary>The daily mission button was pressed.</summary>
        public static Event DailyMissionClicked = new(nameof(DailyMissionClicked));

        /// <summary>Item data changed: refresh the upgrade panel.</summary>
        public static Event OnItemDataChanged = new(nameof(OnItemDataChanged));

        public static Event<Color, CustomizationManager.CustomizationColorType, string> CustomizeColorButtonClicked = new(
            nameof(CustomizeColorButtonClicked)
        );
        public static Event WatchToEarnADSWatchCompleted = new(nameof(WatchToEarnADSWatchCompleted));

        /// <summary>A booster was granted (icon, display name).</summary>
        public static Event<Sprite, string> ShowGeneralReward = new(nameof(ShowGeneralReward));

        public static Event HideGeneralReward = new(nameof(HideGeneralReward));
        public static Event CarUpgraded = new(nameof(CarUpgraded));
        public static Event<string> CarPurchased = new(nameof(CarPurchased));
    }
}
