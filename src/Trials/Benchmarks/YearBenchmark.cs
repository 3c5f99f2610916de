using System.Diagnostics;
using System.Globalization;
using System.Text.Json.Nodes;
using Nimbo;

namespace ZarnTrials;

/// <summary>
/// Lets a hundred players spend a year of evenings on one account service that is never restarted. Then a newcomer signs in, looks for
/// opponents, drives in the city, and is paid.
/// </summary>
static class YearBenchmark
{
    const int Players = 100;
    const int Days = 365;
    const int ClanSize = 10;

    /// <summary>Hour at which the players come online, in UTC.</summary>
    const int Evening = 19;

    /// <summary>Maximum difference in levels between a newcomer and their opponents.</summary>
    const int MaxLevelsApart = 5;

    const float CitySeconds = 20f;
    const int Pay = 300;

    public static readonly Benchmark Definition = new(
        "year",
        "a year of evenings of 100 players on one account service, and what a newcomer finds then; behind it for how many days",
        static game => Run(game, Days)
    )
    {
        RunOn = static (game, days) => Run(game, int.Parse(days, CultureInfo.InvariantCulture)),
    };

    static JsonObject Run(Game game, int days)
    {
        var players = Enumerable.Range(1, Players).Select(number => new YearPlayer(PlayFabSettings.Transport!, number)).ToList();
        var figures = new JsonObject { ["days"] = days, ["players"] = Players };
        game.Clock.Shift += TimeSpan.FromHours(Evening) - game.Clock.UtcNow.TimeOfDay;
        FoundClans(players);
        game.Clock.Shift += TimeSpan.FromHours(1);
        var months = new JsonArray();
        var started = Stopwatch.GetTimestamp();
        for (var day = 0; day < days && !game.IsQuitRequested; day++)
        {
            var (begun, calls) = (Stopwatch.GetTimestamp(), players.Sum(static player => player.Calls));
            foreach (var player in players)
            {
                player.PlayEvening(day);
                game.Clock.Shift += TimeSpan.FromMinutes(2);
            }
            game.Clock.Shift += TimeSpan.FromDays(1) - TimeSpan.FromMinutes(2 * Players);
            if (day % 30 == 0)
                months.Add(
                    Math.Round(Stopwatch.GetElapsedTime(begun).TotalMilliseconds / (players.Sum(static player => player.Calls) - calls), 2)
                );
        }
        figures["seconds"] = Math.Round(Stopwatch.GetElapsedTime(started).TotalSeconds);
        figures["msPerCallByMonth"] = months;
        figures["databaseMB"] = Math.Round(new FileInfo(game.Storage.PathOf("backend.db")).Length / 1e6, 1);
        string[] refusals = [.. players.SelectMany(static player => player.Refusals).Distinct().Take(10)];
        figures["refusals"] = new JsonArray([.. refusals.Select(static one => (JsonNode)one)]);
        Demand(refusals.Length == 0, "Honest players were refused.");

        var newcomer = new YearPlayer(PlayFabSettings.Transport!, Players + 1);
        newcomer.SignIn();
        var levels = newcomer.FindOpponents(ServiceContent.Make().Queues.First(static queue => queue.MaxMatchSize == 4).Name, time =>
            game.Clock.Shift += time
        );
        figures["levelsOfOpponents"] = new JsonArray([.. levels.Select(static level => (JsonNode)level)]);
        Demand(levels.Count(static level => level <= 1 + MaxLevelsApart) >= 2, "A newcomer finds no opponents at their level.");

        using var asStranger = new OutsideCalls();
        PlayAsNewcomer(game, figures);
        return figures;
    }

    /// <summary>Puts the players into clans of ten, so that they get a letter for each task that their clan completes.</summary>
    static void FoundClans(List<YearPlayer> players)
    {
        foreach (var members in players.Chunk(ClanSize))
        {
            members[0].SignIn();
            var founded = members[0]
                .Ask(
                    "CreateClan",
                    new FunctionCreateClanRequest { EntityID = members[0].Entity, DisplayName = $"Club {members[0].Id[..6]}" }
                );
            foreach (var member in members[1..])
            {
                member.SignIn();
                member.Ask("JoinToClan", new FunctionClanRequest { ClanID = (string)founded!["ClanID"]! });
            }
        }
    }

    static void PlayAsNewcomer(Game game, JsonObject figures)
    {
        game.Preferences.SetInt("tutorial_level", 13);
        game.Scenes.Load(SignInScene.Name);
        game.PlayUntil("garageReady");

        var inbox = Ask<NimboGetNotificationsResult>(game, done =>
            NimboModule
                .Get<NimboNotificationModule>()
                .GetNotificationList(new() { SpecificCategory = NotificationsData.ALL_CATEGORY }, done)
        );
        figures["newcomersLetters"] = inbox.Notifications.Count;
        Demand(inbox.Notifications.Count is > 0 and < NotificationsData.MAX_NOTIFICATIONS_LENGTH, "The inbox is empty or full.");

        OnlineGameSpawner.Instance!.EnterCity();
        game.PlayUntil("isDriving");
        game.Input.Set(Key.W, true);
        for (var seconds = 0f; seconds < CitySeconds; seconds += ScriptPlayer.FrameSeconds)
            game.FrameAndPicture(ScriptPlayer.FrameSeconds);
        game.Input.Set(Key.W, false);
        var earned = NimboModule.Get<NimboEarningsModule>().Pay([new() { Type = "CR", Count = Pay }]);
        for (var seconds = 0f; seconds < CitySeconds && earned.Answer is null; seconds += ScriptPlayer.FrameSeconds)
            game.FrameAndPicture(ScriptPlayer.FrameSeconds);
        figures["newcomersPay"] = earned.Answer?.Things[0].Count ?? 0;
        Demand(earned.Answer is not null, "The newcomer isn't paid.");
    }

    static T Ask<T>(Game game, Action<Action<T>> operation)
    {
        var answer = BackendTasks.Call(operation);
        while (!answer.IsCompleted)
            game.Frame(ScriptPlayer.FrameSeconds);
        return answer.GetAwaiter().GetResult();
    }

    static void Demand(bool isSo, string fault)
    {
        if (!isSo)
            Log.Error(fault);
    }
}
