namespace ZarnStudios;

public static partial class Events
{
    /// <summary>Changes of scene and mode, and the requests and responses of the cloud save.</summary>
    public static class Common
    {
        /// <summary>The game is being reset: hide the world, and unload the road colliders.</summary>
        public static Event GameReset = new(nameof(GameReset));

        /// <summary>Show the general pop-up of the given kind.</summary>
        public static Event<PopupPanel.PopUpEnum> PopupPanelShowed = new(nameof(PopupPanelShowed));

        /// <summary>The player is returning to the garage: stop networking.</summary>
        public static Event StopServer = new(nameof(StopServer));

        /// <summary>Networking stopped: hide the game panels and load the garage.</summary>
        public static Event StoppedServer = new(nameof(StoppedServer));

        /// <summary>The game returns to the garage: every manager resets to its garage state.</summary>
        public static Event LoadGarage = new(nameof(LoadGarage));

        /// <summary>Switch to the given career race (next or retry) inside the game scene.</summary>
        public static Event<int> NextRace = new(nameof(NextRace));

        /// <summary>Switch to the next parking stage, or retry the current one, inside the game scene.</summary>
        public static Event NextPark = new(nameof(NextPark));

        /// <summary>Another player joined the match (name): show it on the user info panel.</summary>
        public static Event<string> OtherUserJoined = new(nameof(OtherUserJoined));

        /// <summary>Remove an item from the cart on the customize page (item ID).</summary>
        public static Event<string> RemoveItem = new(nameof(RemoveItem));

        /// <summary>Store the current car's item ID in the player's cloud data.</summary>
        public static Event<string> SaveCurrentCar = new(nameof(SaveCurrentCar));

        /// <summary>
        /// Load all stored customizations of a car (car item ID, match ID, network ID). The Saved events report the results.
        /// </summary>
        public static Event<string, Guid, uint> GetAllCustomizeData = new(nameof(GetAllCustomizeData));

        /// <summary>Read the character's stored appearance.</summary>
        public static Event<Guid, uint> GetAllCharData = new(nameof(GetAllCharData));

        /// <summary>Load a car's stored upgrade levels and stat multipliers (car item ID, match ID, network ID).</summary>
        public static Event<string, Guid, uint> GetAllUpgradeData = new(nameof(GetAllUpgradeData));

        /// <summary>Store the default customization of a newly bought car (car item ID, match ID, network ID).</summary>
        public static Event<string, Guid, uint> SaveBuyCarData = new(nameof(SaveBuyCarData));

        /// <summary>Store the initial upgrade levels of a newly bought car (car item ID, match ID, network ID).</summary>
        public static Event<string, Guid, uint> SaveBuyCarEngineData = new(nameof(SaveBuyCarEngineData));

        /// <summary>Store a car's body color (car item ID, color item ID, match ID, network ID).</summary>
        public static Event<string, string, Guid, uint> SaveBodyColor = new(nameof(SaveBodyColor));

        /// <summary>A car's body color was saved or loaded (car item ID, match ID, network ID): apply it.</summary>
        public static Event<string, Guid, uint> SavedBodyColor = new(nameof(SavedBodyColor));

        /// <summary>Store a car's rim color.</summary>
        public static Event<string, string, Guid, uint> SaveRimColor = new(nameof(SaveRimColor));

        /// <summary>A car's rim color was saved or loaded: apply it.</summary>
        public static Event<string, Guid, uint> SavedRimColor = new(nameof(SavedRimColor));

        /// <summary>Store a car's decal.</summary>
        public static Event<string, string, Guid, uint> SaveDecal = new(nameof(SaveDecal));

        /// <summary>A car's decal was saved or loaded: apply it.</summary>
        public static Event<string, Guid, uint> SavedDecal = new(nameof(SavedDecal));

        /// <summary>Store a car's rims.</summary>
        public static Event<string, string, Guid, uint> SaveRim = new(nameof(SaveRim));

        /// <summary>A car's rims were saved or loaded: apply them.</summary>
        public static Event<string, Guid, uint> SavedRim = new(nameof(SavedRim));

        /// <summary>Store a car's hood.</summary>
        public static Event<string, string, Guid, uint> SaveHood = new(nameof(SaveHood));

        /// <summary>A car's hood was saved or loaded: apply it.</summary>
        public static Event<string, Guid, uint> SavedHood = new(nameof(SavedHood));

        /// <summary>Store a car's side skirts.</summary>
        public static Event<string, string, Guid, uint> SaveSkirts = new(nameof(SaveSkirts));

        /// <summary>A car's side skirts were saved or loaded: apply them.</summary>
        public static Event<string, Guid, uint> SavedSkirts = new(nameof(SavedSkirts));

        /// <summary>Store a car's front bumper.</summary>
        public static Event<string, string, Guid, uint> SaveFB = new(nameof(SaveFB));

        /// <summary>A car's front bumper was saved or loaded: apply it.</summary>
        public static Event<string, Guid, uint> SavedFB = new(nameof(SavedFB));

        /// <summary>Store a car's rear bumper.</summary>
        public static Event<string, string, Guid, uint> SaveRB = new(nameof(SaveRB));

        /// <summary>A car's rear bumper was saved or loaded: apply it.</summary>
        public static Event<string, Guid, uint> SavedRB = new(nameof(SavedRB));

        /// <summary>Store a car's rear wing.</summary>
        public static Event<string, string, Guid, uint> SaveWings = new(nameof(SaveWings));

        /// <summary>A car's rear wing was saved or loaded: apply it.</summary>
        public static Event<string, Guid, uint> SavedWings = new(nameof(SavedWings));

        /// <summary>Store a car's engine upgrade level.</summary>
        public static Event<string, string, Guid, uint> SaveENG = new(nameof(SaveENG));

        /// <summary>A car's engine upgrade level was saved or loaded.</summary>
        public static Event<string, Guid, uint> SavedENG = new(nameof(SavedENG));

        /// <summary>Store a car's tire upgrade level.</summary>
        public static Event<string, string, Guid, uint> SaveTIRE = new(nameof(SaveTIRE));

        /// <summary>A car's tire upgrade level was saved or loaded.</summary>
        public static Event<string, Guid, uint> SavedTIRE = new(nameof(SavedTIRE));

        /// <summary>Store a car's exhaust upgrade level.</summary>
        public static Event<string, string, Guid, uint> SaveEXH = new(nameof(SaveEXH));

        /// <summary>A car's exhaust upgrade level was saved or loaded.</summary>
        public static Event<string, Guid, uint> SavedEXH = new(nameof(SavedEXH));

        /// <summary>Store a car's gearbox upgrade level.</summary>
        public static Event<string, string, Guid, uint> SaveGEARBOX = new(nameof(SaveGEARBOX));

        /// <summary>A car's gearbox upgrade level was saved or loaded.</summary>
        public static Event<string, Guid, uint> SavedGEARBOX = new(nameof(SavedGEARBOX));

        /// <summary>Store a car's nitro upgrade level.</summary>
        public static Event<string, string, Guid, uint> SaveNITRO = new(nameof(SaveNITRO));

        /// <summary>A car's nitro upgrade level was saved or loaded.</summary>
        public static Event<string, Guid, uint> SavedNITRO = new(nameof(SavedNITRO));

        /// <summary>Store one value for all stat multipliers of a car: nitro, power, acceleration and handling.</summary>
        public static Event<string, string, Guid, uint> SaveUpgradeDatas = new(nameof(SaveUpgradeDatas));

        /// <summary>A car's upgrade data was saved or loaded (car item ID, match ID, network ID, the car): apply it.</summary>
        public static Event<string, Guid, uint, SceneObject> SavedUpgradeDatas = new(nameof(SavedUpgradeDatas));

        /// <summary>Store the character's gender item.</summary>
        public static Event<string, string, Guid, uint> SaveGen = new(nameof(SaveGen));

        /// <summary>The character's gender item was saved or loaded.</summary>
        public static Event<string, Guid, uint> SavedGen = new(nameof(SavedGen));

        /// <summary>Store the character's hair item.</summary>
        public static Event<string, Guid, uint> SaveHair = new(nameof(SaveHair));

        /// <summary>The character's hair was saved or loaded, or couldn't be saved: wear the stored one.</summary>
        public static Event<Guid, uint> SavedHair = new(nameof(SavedHair));

        /// <summary>Store the character's skin item.</summary>
        public static Event<string, Guid, uint> SaveSkin = new(nameof(SaveSkin));

        /// <summary>The character's skin was saved or loaded, or couldn't be saved: show the stored one.</summary>
        public static Event<Guid, uint> SavedSkin = new(nameof(SavedSkin));

        /// <summary>Store the character's top.</summary>
        public static Event<string, string, Guid, uint> SaveDress = new(nameof(SaveDress));

        /// <summary>The character's top was saved or loaded, or couldn't be saved: wear the stored one.</summary>
        public static Event<string, Guid, uint> SavedDress = new(nameof(SavedDress));

        /// <summary>Store the character's pants.</summary>
        public static Event<string, string, Guid, uint> SavePants = new(nameof(SavePants));

        /// <summary>The character's pants were saved or loaded, or couldn't be saved: wear the stored ones.</summary>
        public static Event<string, Guid, uint> SavedPants = new(nameof(SavedPants));

        /// <summary>Store the character's shoes.</summary>
        public static Event<string, string, Guid, uint> SaveShoe = new(nameof(SaveShoe));

        /// <summary>The character's shoes were saved or loaded, or couldn't be saved: wear the stored ones.</summary>
        public static Event<string, Guid, uint> SavedShoe = new(nameof(SavedShoe));

        /// <summary>Store the character's socks.</summary>
        public static Event<string, string, Guid, uint> SaveSock = new(nameof(SaveSock));

        /// <summary>The character's socks were saved or loaded, or couldn't be saved: wear the stored ones.</summary>
        public static Event<string, Guid, uint> SavedSock = new(nameof(SavedSock));

        /// <summary>Store the character's mask.</summary>
        public static Event<string, string, Guid, uint> SaveMask = new(nameof(SaveMask));

        /// <summary>The character's mask was saved or loaded, or couldn't be saved: wear the stored one.</summary>
        public static Event<string, Guid, uint> SavedMask = new(nameof(SavedMask));

        /// <summary>Store the character's headband.</summary>
        public static Event<string, string, Guid, uint> SaveEar = new(nameof(SaveEar));

        /// <summary>The character's headband was saved or loaded, or couldn't be saved: wear the stored one.</summary>
        public static Event<string, Guid, uint> SavedEar = new(nameof(SavedEar));

        /// <summary>A button was clicked or a banner appeared while haptics are on: trigger a short haptic pulse.</summary>
        public static Event ButtonClickedVibrate = new(nameof(ButtonClickedVibrate));

        /// <summary>The lobby is ready. If the game was reset to enter a mission or parking stage, enter it now.</summary>
        public static Event FirstHidePanel = new(nameof(FirstHidePanel));

        // Only scripts raise the following events.

        /// <summary>The general pop-up was closed.</summary>
        public static Event PopUpPanelHided = new(nameof(PopUpPanelHided));

        /// <summary>Add to the lifetime distance statistic in the player's cloud data.</summary>
        public static Event<int> SaveTotalDistance = new(nameof(SaveTotalDistance));

        /// <summary>Store this score as the high score if it's greater than the stored one.</summary>
        public static Event<int> SaveHighScore = new(nameof(SaveHighScore));

        /// <summary>Add to the lifetime combo statistic.</summary>
        public static Event<int> SaveTotalCombo = new(nameof(SaveTotalCombo));

        /// <summary>Add to the lifetime crash statistic.</summary>
        public static Event<int> SaveTotalCrash = new(nameof(SaveTotalCrash));

        /// <summary>Store this speed as the top speed if it's greater than the stored one.</summary>
        public static Event<int> SaveHighSpeed = new(nameof(SaveHighSpeed));

        /// <summary>Add to the lifetime cash earnings.</summary>
        public static Event<int> SaveTotalEarnCash = new(nameof(SaveTotalEarnCash));

        /// <summary>Add to the lifetime unique-currency earnings.</summary>
        public static Event<int> SaveTotalEarnUC = new(nameof(SaveTotalEarnUC));

        /// <summary>Store a car's nitro multiplier.</summary>
        public static Event<string, string, Guid, uint> SaveNITROValue = new(nameof(SaveNITROValue));

        /// <summary>Store a car's power multiplier.</summary>
        public static Event<string, string, Guid, uint> SavePOWERValue = new(nameof(SavePOWERValue));

        /// <summary>Store a car's handling multiplier.</summary>
        public static Event<string, string, Guid, uint> SaveHANDLINGValue = new(nameof(SaveHANDLINGValue));

        /// <summary>Store a car's acceleration multiplier.</summary>
        public static Event<string, string, Guid, uint> SaveACCEValue = new(nameof(SaveACCEValue));

        // Nothing in the game listens to the following events.

        public static Event ResetRace = new(nameof(ResetRace));
        public static Event ResetPark = new(nameof(ResetPark));

        /// <summary>The current car's item ID was stored.</summary>
        public static Event SavedCurrentCar = new(nameof(SavedCurrentCar));

        public static Event<string, int, int> UnlockBodyColor = new(nameof(UnlockBodyColor));
        public static Event<string, int, int> UnlockRimColor = new(nameof(UnlockRimColor));
        public static Event<string, int> SaveWindowColor = new(nameof(SaveWindowColor));
        public static Event<string, int, int> UnlockWindowColor = new(nameof(UnlockWindowColor));
    }
}
