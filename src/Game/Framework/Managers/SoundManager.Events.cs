/*
 * Connects the sound manager to the event hub for as long as the component is enabled. OnEnabled
 * adds a handler to each event that matters for sound, and OnDisabled removes the same handlers.
 * Many lobby events share ButtonClick, while the others have handlers of their own. Small adapters
 * at the end fit events that carry a value to methods that take none.
 */
namespace ZarnStudios;

public sealed partial class SoundManager
{
    /// <summary>
    /// Keep this list and the one in OnDisabled in step. A handler left out there would be added a
    /// second time when the component is enabled again, which logs a duplicate warning and makes it
    /// run twice per event.
    /// </summary>
    protected override void OnEnabled()
    {
        // These lobby events carry no value, so ButtonClick can subscribe directly.
        Events.UILobby.SelectMainModeButtonClicked += ButtonClick;
        Events.UILobby.CareerPanelShowed += ButtonClick;
        Events.UILobby.CustomPanelShowed += ButtonClick;
        Events.UILobby.InventoryButtonClicked += ButtonClick;
        Events.UILobby.UpgradeButtonClicked += ButtonClick;
        Events.UILobby.GoalsButtonClicked += ButtonClick;
        Events.UILobby.BackCareerButtonClicked += ButtonClick;
        Events.UILobby.BackCareerStoryButtonClicked += ButtonClick;
        Events.UILobby.BackToCustomize += ButtonClick;
        Events.UILobby.BackCustomButtonClicked += ButtonClick;
        Events.UILobby.BackOnlineButtonClicked += ButtonClick;
        Events.UILobby.BackToGoals += ButtonClick;
        Events.UILobby.CustomJoinPanelShowed += ButtonClick;
        Events.UILobby.CustomCreatePanelShowed += ButtonClick;
        Events.UILobby.OnlineWaitingPanelShow += ButtonClick;
        // These events carry a value. The compiler infers T from each event's handler type, so one
        // generic method serves them all.
        Events.UILobby.ShowRoomCarSelected += ClickWith;
        Events.UILobby.GoRaceButtonClicked += ClickWith;
        Events.UILobby.OnlineRaceDriveButtonClicked += ClickWith;
        Events.UILobby.CustomizeCatalogChanged += ClickWith;
        Events.UILobby.CustomizeItemChanged += ClickWith;
        Events.UILobby.InventoryCatalogButtonClicked += ClickWith;
        Events.UILobby.InventoryItemPrefabClicked += ClickWith;
        // Entering a career story race has its own handler instead of the common click.
        Events.UILobby.CareerStoryRacingEnter += EnterRace;
        Events.Sound.DoorSound += DoorSound;
        Events.Sound.CellDoorSound += CellDoorSound;
        Events.Sound.Upgraded += Upgraded;
        Events.Sound.RacePanelOpened += RacePanelOpened;
        Events.Sound.CardSound += CardSound;
        // Race events follow. NosStarted and NosStopped are a pair, so both must stay subscribed
        // together.
        Events.UIGamePlay.RaceCountDownStarted += RaceCountDownStarted;
        Events.UIGamePlay.RaceFinished += RaceFinished;
        Events.UIGamePlay.StoryMissionCompleted += StoryMissionCompleted;
        Events.UIGamePlay.ShowTopPopupPanel += ShowTopPopupPanel;
        Events.UIGamePlay.NosStarted += NosStarted;
        Events.UIGamePlay.NosStopped += NosStopped;
        Events.Common.LoadGarage += LoadGarage;
        // Both events lead to StopResultMusic. NextRace passes an int and so needs the adapter,
        // while NextPark passes nothing.
        Events.Common.NextRace += StopResultMusicOfRace;
        Events.Common.NextPark += StopResultMusic;
    }

    /// <summary>
    /// The events are static and outlive this component. Without the removal they would keep
    /// calling it, and keep it in memory, after it is disabled.
    /// </summary>
    protected override void OnDisabled()
    {
        Events.UILobby.SelectMainModeButtonClicked -= ButtonClick;
        Events.UILobby.CareerPanelShowed -= ButtonClick;
        Events.UILobby.CustomPanelShowed -= ButtonClick;
        Events.UILobby.InventoryButtonClicked -= ButtonClick;
        Events.UILobby.UpgradeButtonClicked -= ButtonClick;
        Events.UILobby.GoalsButtonClicked -= ButtonClick;
        Events.UILobby.BackCareerButtonClicked -= ButtonClick;
        Events.UILobby.BackCareerStoryButtonClicked -= ButtonClick;
        Events.UILobby.BackToCustomize -= ButtonClick;
        Events.UILobby.BackCustomButtonClicked -= ButtonClick;
        Events.UILobby.BackOnlineButtonClicked -= ButtonClick;
        Events.UILobby.BackToGoals -= ButtonClick;
        Events.UILobby.CustomJoinPanelShowed -= ButtonClick;
        Events.UILobby.CustomCreatePanelShowed -= ButtonClick;
        Events.UILobby.OnlineWaitingPanelShow -= ButtonClick;
        // Removal works because a delegate made from the same method, type argument and object
        // equals the one added earlier. A lambda written in both places would not match.
        Events.UILobby.ShowRoomCarSelected -= ClickWith;
        Events.UILobby.GoRaceButtonClicked -= ClickWith;
        Events.UILobby.OnlineRaceDriveButtonClicked -= ClickWith;
        Events.UILobby.CustomizeCatalogChanged -= ClickWith;
        Events.UILobby.CustomizeItemChanged -= ClickWith;
        Events.UILobby.InventoryCatalogButtonClicked -= ClickWith;
        Events.UILobby.InventoryItemPrefabClicked -= ClickWith;
        Events.UILobby.CareerStoryRacingEnter -= EnterRace;
        Events.Sound.DoorSound -= DoorSound;
        Events.Sound.CellDoorSound -= CellDoorSound;
        Events.Sound.Upgraded -= Upgraded;
        Events.Sound.RacePanelOpened -= RacePanelOpened;
        Events.Sound.CardSound -= CardSound;
        Events.UIGamePlay.RaceCountDownStarted -= RaceCountDownStarted;
        Events.UIGamePlay.RaceFinished -= RaceFinished;
        Events.UIGamePlay.StoryMissionCompleted -= StoryMissionCompleted;
        Events.UIGamePlay.ShowTopPopupPanel -= ShowTopPopupPanel;
        Events.UIGamePlay.NosStarted -= NosStarted;
        Events.UIGamePlay.NosStopped -= NosStopped;
        Events.Common.LoadGarage -= LoadGarage;
        Events.Common.NextRace -= StopResultMusicOfRace;
        Events.Common.NextPark -= StopResultMusic;
    }

    /// <summary>
    /// Drops the event's value, because the click doesn't depend on what was selected.
    /// </summary>
    void ClickWith<T>(T ignored) => ButtonClick();
    void Upgraded() => upgradeAS.Play();
    void StopResultMusicOfRace(int race) => StopResultMusic();
}
