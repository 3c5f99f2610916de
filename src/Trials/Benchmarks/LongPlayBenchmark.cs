using System.Diagnostics;
using System.Globalization;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>
/// Plays on and on, through pages, showroom, races, parking stages and the city, to see whether the process needs more and more memory.
/// Never forces a garbage collection, because a real session doesn't either.
/// </summary>
static class LongPlayBenchmark
{
    const double UsualMinutes = 30.0;
    const double Megabyte = 1 << 20;

    const float PageSeconds = 0.4f;
    const float DriveSeconds = 8f;

    static readonly Event[] Pages =
    [
        Events.UILobby.UpgradeButtonClicked,
        Events.UILobby.CustomizeButtonClicked,
        Events.UILobby.InventoryButtonClicked,
        Events.UILobby.SelectMainModeButtonClicked,
        Events.UILobby.GoalsButtonClicked,
        Events.UILobby.RewardsButtonClicked,
        Events.UILobby.ProfileButtonClicked,
        Events.UILobby.StoreButtonClicked,
        Events.UILobby.SettingsButtonClicked,
        Events.UILobby.GarageButtonClicked,
    ];

    public static readonly Benchmark Definition = new(
        "long-play",
        "memory of the process over 30 minutes in all places; option: minutes",
        static game => Run(game, UsualMinutes)
    )
    {
        TakesWindow = true,
        RunOn = static (game, minutes) => Run(game, double.Parse(minutes, CultureInfo.InvariantCulture)),
    };

    static JsonObject Run(Game game, double minutes)
    {
        var begun = Stopwatch.GetTimestamp();
        var figures = new JsonObject();
        game.Preferences.SetInt("tutorial_level", 13);
        game.Scenes.Load(SignInScene.Name);
        game.PlayUntil("garageReady");
        for (var round = 0; Minutes() < minutes; round++)
        {
            LookAtPages(game);
            Note("pages");
            Drive(game, () =>
            {
                RaceModeManager.Instance!.raceIndex = round % AllRaces.List.Count;
                Events.UILobby.CareerStoryRacingEnter.Call(round % AllRaces.List.Count);
            });
            Note("race");
            Drive(game, () => EnvironmentManager.Instance!.NextRace((round + AllRaces.List.Count / 2) % AllRaces.List.Count));
            Drive(game, () => EnvironmentManager.Instance!.NextPark(round % AllParking.List.Count));
            GoHome(game);
            Note("parking");
            Drive(game, static () => OnlineGameSpawner.Instance!.EnterCity());
            GoHome(game);
            Note("city");
        }
        return figures;

        double Minutes() => Stopwatch.GetElapsedTime(begun).TotalMinutes;

        // Each place needs a different amount of memory, so only sizes noted after the same place can be compared.
        void Note(string what)
        {
            var size = Environment.WorkingSet / Megabyte;
            if (figures[what + "MB"] is not JsonArray sizes)
                figures[what + "MB"] = sizes = [];
            sizes.Add(Math.Round(size));
            Log.Info(
                string.Create(
                    CultureInfo.InvariantCulture,
                    $"{Minutes():0.0} min, {what}: {size:0} MB, {GC.GetTotalMemory(false) / Megabyte:0} of them managed"
                )
            );
        }
    }

    static void LookAtPages(Game game)
    {
        foreach (var page in Pages)
        {
            page.Call();
            game.Play(PageSeconds);
        }
        game.Scenes.Load(GaragePanel.ShowRoomScene);
        game.Play(3f);
        game.Scenes.Load(GarageScene.Definition.Name);
        game.Play(0.1f);
        game.PlayUntil("garageReady");
        game.Play(1f);
    }

    static void Drive(Game game, Action enter)
    {
        enter();
        game.Play(1f); // Let the previous drive end, so that its state doesn't count.
        game.PlayUntil("isDriving");
        game.Input.Set(Key.W, true);
        game.Play(DriveSeconds);
        game.Input.Set(Key.W, false);
    }

    static void GoHome(Game game)
    {
        EnvironmentManager.Instance!.LoadGarage();
        game.Play(0.1f);
        game.PlayUntil("garageReady");
        game.Play(1f);
    }
}
