using System.Diagnostics;
using System.Text.Json.Nodes;
using Rigwork;

namespace ZarnTrials;

/// <summary>What the driver's display and its minimap cost in a race: the same drive with them and without, turn by turn.</summary>
static class DisplayBenchmark
{
    const int Turns = 8, FramesOfTurn = 40, Settling = 4;

    public static readonly Benchmark Definition =
        new("display", "the driver's display and minimap in a race of four", Run) { NeedsWindow = true };

    static JsonObject Run(Game game)
    {
        game.Preferences.SetInt("tutorial_level", 13);
        game.Scenes.Load(SignInScene.Name);
        var window = game.Window;
        game.Window = null; // Nobody looks yet.
        game.PlayUntil("garageReady");
        Events.UILobby.CareerStoryRacingEnter.Call(0);
        game.PlayUntil("driving");
        for (var i = 0; i < 240; i++) game.FrameAndPicture(ScriptPlayer.FrameSeconds);
        var standing = Compare(game);
        game.Window = window;
        VehicleManager.Instance!.PlayerVehicle!.isAutopilotOn = true;
        var driving = Compare(game);
        return new()
        {
            ["millisecondsPerFrameWithout"] = Math.Round(driving.Without.Milliseconds, 2),
            ["millisecondsPerFrameMore"] = Math.Round(driving.With.Milliseconds - driving.Without.Milliseconds, 2),
            ["bytesOfSteadyFrameMore"] = standing.With.Bytes - standing.Without.Bytes,
        };
    }

    static ((double Milliseconds, long Bytes) With, (double Milliseconds, long Bytes) Without) Compare(Game game)
    {
        List<(double Milliseconds, long Bytes)> with = [], without = [];
        for (var turn = 0; turn < Turns; turn++)
        {
            var isShown = turn % 2 == 0;
            CarDrivePanel.Instance!.SceneObject.SetActive(isShown);
            for (var i = 0; i < FramesOfTurn; i++)
            {
                var (start, allocated) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
                game.FrameAndPicture(ScriptPlayer.FrameSeconds);
                if (i >= Settling)
                    (isShown ? with : without).Add((Stopwatch.GetElapsedTime(start).TotalMilliseconds,
                        GC.GetAllocatedBytesForCurrentThread() - allocated));
            }
        }
        return (Middle(with), Middle(without));

        // The map is drawn in every other frame only, so of the times it is the middle half's average.
        static (double, long) Middle(List<(double Milliseconds, long Bytes)> frames) =>
            (frames.Select(f => f.Milliseconds).Order().Skip(frames.Count / 4).Take(frames.Count / 2).Average(),
                frames.Select(f => f.Bytes).Order().ElementAt(frames.Count / 2));
    }
}
