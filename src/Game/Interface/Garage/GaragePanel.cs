using Nimbo;
using Nimbo.UI;
using ZarnStudios.UIBase;

namespace ZarnStudios;

/// <summary>The garage's own page: the player's car in full sight, and the ways to everything else.</summary>
public sealed partial class GaragePanel : UIBasePanel
{
    public const string ShowRoomScene = "ShowRoomScene";

    [Authored]
    public Button selectMainModeButton = null!,
        showRoomButton = null!,
        customizeButton = null!,
        upgradeButton = null!,
        inventoryCustomizeButton = null!,
        goalsButton = null!,
        rewardsButton = null!;

    [Authored]
    public SceneObject goalRedDot = null!;

    /// <summary>Since the last frame, at least: the key that closed a window doesn't ask for the next.</summary>
    [Runtime]
    bool isInFront;

    protected override void OnEnabled()
    {
        isInFront = false;
        Hear(selectMainModeButton.OnClick, Events.UILobby.SelectMainModeButtonClicked.Call);
        Hear(showRoomButton.OnClick, ShowRoomButtonClicked);
        Hear(customizeButton.OnClick, () => OpenFilling(Events.UILobby.CustomizeButtonClicked));
        Hear(upgradeButton.OnClick, Events.UILobby.UpgradeButtonClicked.Call);
        Hear(inventoryCustomizeButton.OnClick, () => OpenFilling(Events.UILobby.InventoryButtonClicked));
        Hear(goalsButton.OnClick, Events.UILobby.GoalsButtonClicked.Call);
        Hear(rewardsButton.OnClick, Events.UILobby.RewardsButtonClicked.Call);
        if (PlayFabClientAPI.IsClientLoggedIn())
            CheckRedDot();
    }

    /// <summary>Escape here means that the player wants to leave.</summary>
    protected override void OnFrame()
    {
        var input = Game.Current.Input;
        var wantsOut = input[Key.Escape].WentDown;
        for (var i = 0; i < input.Gamepads.Count; i++)
            wantsOut |= input.Gamepads[i][GamepadControl.East].WentDown;
        var wasInFront = isInFront;
        isInFront = Game.Current.Interface.CanReach(selectMainModeButton.SceneObject);
        if (wantsOut && wasInFront && isInFront)
            AskToQuit();
    }

    public static void AskToQuit() =>
        new PopupViewer().ShowYesNoPopup(new("Quit", "Leave the garage and close the game?", static () => Game.Current.Quit()));

    static void ShowRoomButtonClicked()
    {
        new PopupViewer().ShowLoadingPopup();
        Game.Current.Scenes.LoadAsync(ShowRoomScene);
    }

    /// <summary>The page takes the cover away once its list is filled.</summary>
    static void OpenFilling(Event open)
    {
        new PopupViewer().ShowLoadingPopup();
        open.Call();
    }

    // ---- What waits to be collected ----

    async void CheckRedDot()
    {
        var (tasks, calendars) = (NimboModule.Get<NimboProfileTasksModule>(), NimboModule.Get<NimboCalendarModule>());
        var daily = HasReward("dailytasks");
        var weekly = HasReward("weeklytasks");
        var login = HasDay();
        var (hasDaily, hasWeekly, hasLogin) = (await daily, await weekly, await login);
        goalRedDot.SetActive(hasDaily || hasWeekly || hasLogin);

        async Task<bool> HasReward(string pool)
        {
            var answer = await this.Ask<NimboGetTasksForProfileResult>(done => tasks.GetTasksForProfile(pool, done));
            return answer.IsSuccess && answer.Tasks.Exists(static task => task.IsComplete && task.IsRewardAvailable());
        }

        async Task<bool> HasDay()
        {
            var answer = await this.Ask<NimboGetAllCalendarsResult>(done => calendars.GetAllAvailableCalendars(done));
            return answer.IsSuccess
                && answer
                    .Instances?.Find(static one => one.IsAvailable)
                    ?.Positions?.Exists(static day => day is { CanBeRewarded: true, Rewarded: false }) == true;
        }
    }
}
