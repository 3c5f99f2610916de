using System.Globalization;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>
/// A new player's first hours, by chance and with an empty folder: whatever he could complain about. The same seed does the same again.
/// The service takes him for a stranger from another machine, to whom it must refuse nothing.
/// </summary>
static class FirstHoursBenchmark
{
    const double UsualMinutes = 120.0;

    public static readonly Benchmark Definition = new(
        "first-hours",
        "what a new player stumbles over who presses everything, for 120 minutes or as many as named; --seed gives another one, "
            + "--real-time --game-server one who plays there",
        static game => Run(game, UsualMinutes)
    )
    {
        TakesWindow = true,
        RunOn = static (game, minutes) => Run(game, double.Parse(minutes, CultureInfo.InvariantCulture)),
    };

    static JsonObject Run(Game game, double minutes)
    {
        game.Preferences.SetInt("tutorial_level", TutorialLevel.NewPlayer);
        using var complaints = new Complaints(game);
        using var asStranger = new OutsideCalls();
        var player = new Newcomer(game, complaints);
        game.Scenes.Load(SignInScene.Name);
        var sizes = new JsonArray();
        for (var hour = 1; sizes.Count == 0 || (hour - 1) * 60.0 < minutes; hour++)
        {
            player.Play(Math.Min(hour * 60.0, minutes) * 60.0);
            sizes.Add(Math.Round(Environment.WorkingSet / 1e6));
        }
        var told = complaints.Tell();
        told["processMBAfterEachHour"] = sizes;
        return told;
    }
}
