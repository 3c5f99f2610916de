using System.Globalization;
using System.Numerics;
using System.Text.Json.Nodes;
using Nimbo;
using Rigwork;
using ZarnServices;

namespace ZarnTrials;

/// <summary>
/// Lets a hundred players spend a year of evenings on one account service that is never restarted. Then a game server opens with these
/// accounts, and a newcomer signs in there, looks for opponents, drives in the city, and is paid.
/// </summary>
static class YearBenchmark
{
    const int Players = 100;
    const int Days = 365;
    const int ClanSize = 10;
    const int Port = 5740;

    /// <summary>Hour at which the players come online, in UTC.</summary>
    const int Evening = 19;

    /// <summary>Maximum difference in levels between a newcomer and their opponents.</summary>
    const int MaxLevelsApart = 5;

    /// <summary>Maximum time for each step of the newcomer, in seconds. The city is generated meanwhile.</summary>
    const double MaxStepSeconds = 180.0;

    const double CitySeconds = 20.0;

    public static readonly Benchmark Definition = new(
        "year",
        "a year of evenings with 100 players on one account service, and what a newcomer finds afterwards; option: days",
        static game => Run(game, Days)
    )
    {
        RunOn = static (game, days) => Run(game, int.Parse(days, CultureInfo.InvariantCulture)),
    };

    static JsonObject Run(Game game, int days)
    {
        var service = (LocalBackend)PlayFabSettings.Transport!;
        var players = Enumerable.Range(1, Players).Select(number => new YearPlayer(service, number)).ToList();
        var figures = new JsonObject { ["days"] = days, ["players"] = Players };
        // The year ends today, because the game server that opens afterward has the machine's own clock.
        var today = new GameClock().UtcNow;
        game.Clock.Shift += today.Date.AddDays(-days - 1).AddHours(Evening) - game.Clock.UtcNow;
        FoundClans(players);
        game.Clock.Shift += TimeSpan.FromHours(1);
        var (average, slowest) = (new JsonArray(), new JsonArray());
        for (var day = 0; day < days && !game.IsQuitRequested; day++)
        {
            foreach (var player in players)
            {
                player.Calls.Clear();
                player.PlayEvening(day);
                game.Clock.Shift += TimeSpan.FromMinutes(2);
            }
            game.Clock.Shift += TimeSpan.FromDays(1) - TimeSpan.FromMinutes(2 * Players);
            if (day % 30 != 0 && day != days - 1)
                continue;
            var calls = players.SelectMany(static player => player.Calls).ToList();
            average.Add(Math.Round(calls.Average(static call => call.Milliseconds), 2));
            var (function, milliseconds) = calls
                .GroupBy(static call => call.Function)
                .Select(static calls => (calls.Key, calls.Average(static call => call.Milliseconds)))
                .MaxBy(static one => one.Item2);
            slowest.Add(FormattableString.Invariant($"{function}: {milliseconds:0.0}"));
        }
        figures["msPerCallByMonth"] = average;
        figures["slowestFunctionByMonth"] = slowest;
        string[] refusals = [.. players.SelectMany(static player => player.Refusals).Distinct().Take(10)];
        figures["refusals"] = new JsonArray([.. refusals.Select(static one => (JsonNode)one)]);
        Demand(refusals.Length == 0, "Honest players were refused.");

        game.Clock.Shift += new GameClock().UtcNow - game.Clock.UtcNow;
        service.Dispose();
        figures["databaseMB"] = Math.Round(new FileInfo(game.Storage.PathOf("backend.db")).Length / 1e6, 1);
        using var server = new SiegedServer(Port, game.Storage.Root);
        using var remote = RemoteBackend.Of(server.Address);
        FindOpponents(remote, figures);
        PlayFabSettings.Transport = remote;
        game.Outside.Settings = game.Outside.Settings with { GameServer = server.Address.ToString() };
        PlayAsNewcomer(game, figures);
        figures["serverErrors"] = server.Errors;
        Demand(server.Errors.Count == 0, "The server has logged errors.");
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

    static void FindOpponents(RemoteBackend service, JsonObject figures)
    {
        var newcomer = new YearPlayer(service, Players + 1);
        newcomer.SignIn();
        var queue = ServiceContent.Make().Queues.First(static queue => queue.MaxMatchSize == 4).Name;
        var levels = newcomer.FindOpponents(queue, static time => SpinWait.SpinUntil(static () => false, time));
        figures["levelsOfOpponents"] = new JsonArray([.. levels.Select(static level => (JsonNode)level)]);
        Demand(levels.Count(static level => level <= 1 + MaxLevelsApart) >= 2, "A newcomer finds no opponents at their level.");
    }

    static void PlayAsNewcomer(Game game, JsonObject figures)
    {
        game.Preferences.SetInt("tutorial_level", 13);
        game.Scenes.Load(SignInScene.Name);
        figures["newcomerSignedIn"] = game.PlayInRealTime(() => IsOne("garageReady"), MaxStepSeconds);
        Demand((bool)figures["newcomerSignedIn"]!, "The newcomer can't sign in.");

        var inbox = Ask<NimboGetNotificationsResult>(game, done =>
            NimboModule
                .Get<NimboNotificationModule>()
                .GetNotificationList(new() { SpecificCategory = NotificationsData.ALL_CATEGORY }, done)
        );
        figures["newcomersLetters"] = inbox.Notifications.Count;
        Demand(inbox.Notifications.Count is > 0 and < NotificationsData.MAX_NOTIFICATIONS_LENGTH, "The inbox is empty or full.");

        OnlineGameSpawner.Instance!.EnterCity();
        var isDriving = game.PlayInRealTime(() => IsOne("driving"), MaxStepSeconds) && OnlineGameSpawner.SharedMatch is not null;
        figures["newcomerDroveInCity"] = isDriving;
        Demand(isDriving, "The newcomer can't enter the city on the server.");
        if (!isDriving)
            return;
        figures["newcomersPay"] = SmashBoard(game);
        Demand((int)figures["newcomersPay"]! > 0, "The newcomer isn't paid.");

        bool IsOne(string figure) => game.NamedValues.TryRead(figure, out var value) && value == 1.0;
    }

    /// <summary>
    /// Drives for a while, and then smashes one of the city's cash boards. Returns by how much the service has raised the player's balance.
    /// </summary>
    static int SmashBoard(Game game)
    {
        const float runUp = 6f; // In meters.
        const float speed = 18f; // In m/s.
        var before = Cash();
        game.Input.Set(Key.W, true);
        game.PlayInRealTime(static () => false, CitySeconds);
        game.Input.Set(Key.W, false);
        var (board, car) = (GP_Environment.Instance!.boardPrefabList[0].Transform, VehicleManager.Instance!.PlayerVehicle!);
        car.Transform.SetPositionAndRotation(board.Position - runUp * board.Forward + 0.4f * Vector3.UnitY, board.Rotation);
        car.Rigidbody!.Velocity = speed * board.Forward;
        game.PlayInRealTime(() => Cash() > before, CitySeconds);
        return Cash() - before;

        int Cash() =>
            Ask<NimboGetCurrenciesResult>(game, NimboModule.Get<NimboCurrencyModule>().GetProfileCurrencies).Currencies["CR"].Value;
    }

    static T Ask<T>(Game game, Action<Action<T>> operation)
    {
        var answer = BackendTasks.Call(operation);
        return game.PlayInRealTime(() => answer.IsCompleted, MaxStepSeconds)
            ? answer.GetAwaiter().GetResult()
            : throw new InvalidOperationException("The account service doesn't answer.");
    }

    static void Demand(bool isSo, string fault)
    {
        if (!isSo)
            Log.Error(fault);
    }
}
