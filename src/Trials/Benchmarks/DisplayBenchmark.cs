using System.Text.Json.Nodes;
using Rigwork;

namespace ZarnTrials;

/// <summary>Measures what the HUD and its minimap cost in a race, by alternately switching them on and off.</summary>
static class DisplayBenchmark
{
    public static readonly Benchmark Definition = new("display", "the HUD and its minimap in a race of four", Run) { TakesWindow = true };

    static JsonObject Run(Game game)
    {
        game.Preferences.SetInt("tutorial_level", 13);
        game.Scenes.Load(SignInScene.Name);
        var window = game.Window;
        game.Window = null; // Don't draw yet.
        game.PlayUntil("garageReady");
        Events.UILobby.CareerStoryRacingEnter.Call(0);
        game.PlayUntil("driving");
        for (var i = 0; i < 240; i++)
            game.FrameAndPicture(ScriptPlayer.FrameSeconds);
        var standing = TurnByTurn.Compare(game, Show);
        game.Window = window;
        VehicleManager.Instance!.PlayerVehicle!.isAutopilotOn = true;
        var driving = TurnByTurn.Compare(game, Show);
        return new()
        {
            ["millisecondsPerFrameWithout"] = Math.Round(driving.Without.Milliseconds, 2),
            ["millisecondsPerFrameMore"] = Math.Round(driving.With.Milliseconds - driving.Without.Milliseconds, 2),
            ["bytesOfSteadyFrameMore"] = standing.With.Bytes - standing.Without.Bytes,
        };
    }

    static void Show(bool on) => CarDrivePanel.Instance!.SceneObject.SetActive(on);
}
