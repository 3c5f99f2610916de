using System.Numerics;
using Nimbo.UI;
using Rigwork;
using Rigwork.Core;

namespace ContentTests;

/// <summary>While a page covers the road, keys, gamepads, and fingers belong to that page.</summary>
public sealed class CoveredDriveTests
{
    static readonly Key[] RoadKeys =
    [
        Key.W,
        Key.A,
        Key.R,
        Key.N,
        Key.X,
        Key.F,
        Key.C,
        Key.T,
        Key.L,
        Key.H,
        Key.I,
        Key.K,
        Key.M,
        Key.LeftShift,
    ];

    static readonly GamepadControl[] RoadControls =
    [
        GamepadControl.RightTrigger,
        GamepadControl.North,
        GamepadControl.Select,
        GamepadControl.DpadUp,
        GamepadControl.DpadDown,
        GamepadControl.RightStickPress,
    ];

    static Vehicle Car => VehicleManager.Instance!.PlayerVehicle!;
    static GamePlayUIManager Pages => GamePlayUIManager.Instance!;

    [Fact]
    public void Only_the_page_in_front_takes_the_controls()
    {
        using var play = new SignInGame();
        Assert.True(play.Until(() => play.IsGarageReady, 30f), "The garage isn't ready.");
        OnlineGameSpawner.Instance!.EnterCity();
        Assert.True(play.Until(() => CarDrivePanel.Instance is { CurrentCar.Enabled: true }, 20f), "The city doesn't open.");
        var button = CarDrivePanel.Instance!.phoneButton.SceneObject;
        Assert.True(play.Until(() => play.Game.Interface.CanReach(button), 20f), "The city stays covered.");
        var pad = play.Game.Input.Connect("in hand");
        var aside = new Vector2(5f, 400f);
        play.Game.Input.SetFinger(0, aside, true);
        play.Frames(2);
        play.Game.Input.SetFinger(0, aside, false);
        play.Frames(2);
        var throttle = play.Game.Interface.FindClickPoint("Throttle", out _)!.Value;

        var popups = new PopupViewer();
        (string Page, Action Open, Action Close)[] covers =
        [
            ("map", Events.UIGamePlay.GameMapButtonClicked.Call, Pages.CloseMap),
            ("phone", Pages.gamePhonePanel!.Show, Pages.gamePhonePanel.Hide),
            ("wardrobe", Pages.streetWardrobe!.Show, Pages.streetWardrobe.Hide),
            ("race result", Pages.raceFinishedPanel!.Show, Pages.raceFinishedPanel.Hide),
            ("reward", Pages.genericRewardPanel!.Show, Pages.genericRewardPanel.Hide),
            ("standings", Pages.raceLeaderBoardPanel!.Show, Pages.raceLeaderBoardPanel.Hide),
            ("mission result", Pages.storyMissionPanel!.Show, Pages.storyMissionPanel.Hide),
            ("parking result", Pages.parkLastPanel!.Show, Pages.parkLastPanel.Hide),
            ("question", () => popups.ShowYesNoPopup(new("Question", "Really?", null)), popups.CloseAllExceptCovers),
            ("loading", popups.ShowLoadingPopup, popups.HideLoadingPopup),
            ("loading cover", () => Pages.fadeLoadingScreen!.SceneObject.SetActive(true), GamePlayUIManager.Uncover),
        ];
        foreach (var (page, open, close) in covers)
        {
            open();
            Time.Scale = 1f; // As on a game server.
            play.Frames(2);
            var seen = PressAll(page == "map" ? Key.M : Key.None);
            Assert.True(seen.Count == 0, $"Behind the {page}: {string.Join(", ", seen)}");
            close();
            play.Frames(2);
        }
        Time.Scale = 1f;
        Assert.Superset(new HashSet<string> { "throttle", "reset", "drift mode", "camera", "lights", "map" }, PressAll(Key.None));

        // Presses each control once, and returns what this did on the road.
        HashSet<string> PressAll(Key except)
        {
            HashSet<string> seen = [];
            var before = SeeRoad().ToHashSet();
            foreach (var key in RoadKeys)
                if (key != except)
                    Press(down => play.Game.Input.Set(key, down));
            foreach (var control in RoadControls)
                Press(down => pad.Set(control, down ? 1f : 0f));
            Touch(throttle);
            return seen;

            void Press(Action<bool> set)
            {
                set(true);
                Look();
                set(false);
                Look();
            }

            void Look()
            {
                for (var i = 0; i < 3; i++)
                {
                    play.Frame();
                    seen.UnionWith(SeeRoad().Except(before));
                }
            }

            // Lifts the finger elsewhere, because some pages have a button where the throttle was.
            void Touch(Vector2 position)
            {
                play.Game.Input.SetFinger(0, position, true);
                Look();
                play.Game.Input.SetFinger(0, aside, true);
                Look();
                play.Game.Input.SetFinger(0, aside, false);
                Look();
            }
        }
    }

    static IEnumerable<string> SeeRoad()
    {
        if (Car.Inputs.FuelPedal > 0f)
            yield return "throttle";
        if (Car.Inputs.ResetButtonWasPressed)
            yield return "reset";
        if (!Car.Stability.useESP)
            yield return "drift mode";
        if (Array.Exists(Car.cameraArray, static camera => camera.ActiveSelf))
            yield return "camera";
        if (Car.Stats.isLightsOn)
            yield return "lights";
        if (GPCameraManager.Instance!.IsMapOpen)
            yield return "map";
        if (!Pages.onVehicle)
            yield return "getting out";
    }
}
