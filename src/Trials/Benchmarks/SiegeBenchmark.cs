using System.Diagnostics;
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json.Nodes;
using Nimbo;

namespace ZarnTrials;

/// <summary>
/// Checks what players notice while attackers send a game server everything they can. Some of the attackers have accounts. Three simulated
/// players wait in their rooms: two share the attackers' IP address, the third one has another. Two more drive through the city, each in a
/// complete game.
/// </summary>
static class SiegeBenchmark
{
    const int Port = 5740;
    const int Seconds = 120;
    const int SettlingSeconds = 15;

    /// <summary>Time for which the public chat must show a message, however much the attackers write.</summary>
    const int ReadingSeconds = 30;

    /// <summary>
    /// Maximum memory, in MB, that the attackers may take up on the server. Clients that confirm nothing take half of it: their responses are
    /// kept until they are disconnected.
    /// </summary>
    const double MaxMegabytesTaken = 600.0;

    /// <summary>Maximum memory, in MB, by which the server may still grow in the second half of the siege.</summary>
    const double MaxMegabytesGrown = 200.0;

    /// <summary>Maximum time, in seconds, for which the server may keep a client that confirms nothing.</summary>
    const double MaxDeafSeconds = 20.0;

    /// <summary>Seconds between two checks of whether the drivers see each other.</summary>
    const int LookSeconds = 2;

    /// <summary>Seconds for which a driver may lose sight of the other one.</summary>
    const int MaxLostSeconds = 3;

    /// <summary>Seconds after which the drivers turn to the next street corner.</summary>
    const int RideSeconds = 20;

    /// <summary>Street corners that the drivers go to in turn, by column and row.</summary>
    static readonly string[] Corners = ["1 1", "3 1", "3 3", "1 3"];

    const double FrameSeconds = 1 / 60.0;
    const double MaxMegabytesWritten = 5.0;
    const double MaxLateShare = 0.01;
    const string Greeting = "Hello everybody";

    /// <summary>
    /// Maximum cash that an attacker may gain, as a multiple of the hourly limit. It's above 1 because ads double the cash, and everybody
    /// can claim some rewards.
    /// </summary>
    const double MaxGain = 2.2;

    /// <summary>
    /// Maximum gems that an attacker may gain: no more than an honest player can. Drives pay none: 44 come from reaching all levels, some
    /// more from the pass, the wheel and achievements.
    /// </summary>
    const int MaxGems = 80;

    public static readonly Benchmark Definition = new(
        "siege",
        "what players notice while their game server is attacked; option: seconds",
        static game => Run(game, Seconds)
    )
    {
        IsRealTime = true,
        RunOn = static (game, seconds) => Run(game, int.Parse(seconds, CultureInfo.InvariantCulture)),
    };

    static JsonObject Run(Game game, int seconds)
    {
        using var server = new SiegedServer(Port);
        using var thief = new AccountLine(server.Address, "Thief");
        HonestPlayer[] players =
        [
            new(server.Address, "Ayla"),
            new(server.Address, "Bora"),
            new(server.Address with { Host = OtherAddress() }, "Cem"),
        ];
        using var deniz = new PlayedGame(server.Address, "Deniz");
        using var ece = new PlayedGame(server.Address, "Ece");
        PlayedGame[] drivers = [deniz, ece];
        var watch = Stopwatch.StartNew();
        var drive = Drive(seconds);
        foreach (var driver in drivers)
            driver.Play(
                $"""
                {PlayedGame.ToCity}
                until othersDriving >= 1 100
                wait {2 * SettlingSeconds}
                {drive}
                expect driving = 1
                wait {2 * SettlingSeconds}
                """
            );
        PlayWhile(() => !drivers.All(static driver => driver.IsThere) && drivers.All(static driver => driver.IsAlive));
        ResetCounts();
        Play(SettlingSeconds);
        var (megabytes, written, money) = (server.Megabytes, server.FolderMegabytes, MoneyOf(thief));
        var figures = new JsonObject { ["seconds"] = seconds, ["quiet"] = Tell(players) };
        var before = players.Select(static player => player.Describe()).ToArray();
        using (var siege = new Siege(server.Address, thief.Session, [.. players.SelectMany(static player => player.Ids)]))
        {
            ResetCounts();
            Play(seconds / 2, siege);
            var halfway = server.Megabytes;
            Play(seconds - seconds / 2 - ReadingSeconds, siege);
            players[^1].Say(Greeting);
            Play(ReadingSeconds, siege);
            Check(players[^1].CanRead(Greeting), "The chat is buried.");
            figures["megabytesUnderSiege"] = new JsonArray(halfway, server.Megabytes);
            Check(server.Megabytes - megabytes < MaxMegabytesTaken, "The server's memory is filled.");
            Check(server.Megabytes - halfway < MaxMegabytesGrown, "The server's memory keeps growing.");
            (figures["deafConnections"], figures["deafPutOut"]) = (siege.Deaf.Connections, siege.Deaf.Disconnections);
            figures["longestDeafSeconds"] = Math.Round(siege.Deaf.LongestStay, 1);
            Check(siege.Deaf.Disconnections > 0, "No client that confirms nothing was disconnected.");
            Check(siege.Deaf.LongestStay < MaxDeafSeconds, "The server keeps clients that confirm nothing.");
            (figures["badKeys"], figures["junkPackets"]) = (siege.BadKeys, siege.JunkPackets);
            (figures["junkCalls"], figures["floodersPutOut"]) = (siege.JunkCalls, siege.FlooderDisconnections);
            (figures["thiefsCalls"], figures["thiefsRounds"]) = (siege.Trespasser.Calls, siege.Trespasser.Rounds);
            (figures["squatters"], figures["megabytesOfPieces"]) = (siege.SquattersConnections, siege.MegabytesOfPieces);
            figures["spamMessages"] = siege.SpamMessages;
            (figures["thiefsMessages"], figures["thiefPutOut"]) = (siege.Trespasser.Messages, siege.Trespasser.Disconnections);
        }
        var isLate = players.Any(static player => IsLate(player.Calls) || IsLate(player.Messages));
        figures["underSiege"] = Tell(players);
        PlayWhile(() => drivers.Any(static driver => driver.IsAlive));

        var gains = MoneyOf(thief).ToDictionary(one => one.Key, one => one.Value - money[one.Key]);
        figures["thiefsGains"] = new JsonObject(gains.Select(static one => KeyValuePair.Create(one.Key, (JsonNode?)one.Value)));
        (figures["megabytesBefore"], figures["megabytesAfter"]) = (megabytes, server.Megabytes);
        (figures["serverErrors"], figures["megabytesWritten"]) = (server.Errors, Math.Round(server.FolderMegabytes - written, 1));

        foreach (var driver in drivers)
        {
            figures[driver.Name] = new JsonArray([driver.ExitCode, .. driver.Troubles.Select(static one => (JsonNode)one)]);
            Check(driver.ExitCode == 0, $"{driver.Name} couldn't drive to the end, or lost sight of the other driver.");
        }
        Check(server.Errors.Count == 0, "The server has logged errors.");
        Check(server.FolderMegabytes - written < MaxMegabytesWritten, "The server's folder is filled.");
        Check(!isLate, "The players wait.");
        Check(
            gains["CR"] <= MaxGain * ServiceContent.Make().MaxHourlyEarnings["CR"] && gains["UQ"] <= MaxGems,
            "The thief has made himself rich."
        );
        for (var i = 0; i < players.Length; i++)
        {
            Check(players[i].Describe() == before[i], $"{players[i].Name} has other things than before.");
            Check(players[i].Disconnections == 0, $"{players[i].Name} was put out.");
            Check(players[i].Refused is null, $"{players[i].Name} was refused {players[i].Refused}");
            players[i].Dispose();
        }
        return figures;

        void ResetCounts()
        {
            foreach (var player in players)
                player.ResetCounts();
        }

        void Play(int length, Siege? siege = null)
        {
            var end = watch.Elapsed.TotalSeconds + length;
            PlayWhile(() => watch.Elapsed.TotalSeconds < end, siege);
        }

        void PlayWhile(Func<bool> goesOn, Siege? siege = null)
        {
            var begun = watch.Elapsed.TotalSeconds;
            for (var frame = 1; goesOn() && !game.IsQuitRequested; frame++)
            {
                foreach (var player in players)
                    player.Frame(watch.Elapsed.TotalSeconds);
                siege?.Frame((float)FrameSeconds);
                game.Frame((float)FrameSeconds);
                SpinWait.SpinUntil(() => watch.Elapsed.TotalSeconds >= begun + frame * FrameSeconds);
            }
        }
    }

    /// <summary>
    /// Returns the script of a driver who meets another one in the city. It fails if the other car is gone, or if its movements don't arrive
    /// in time.
    /// </summary>
    static string Drive(int seconds)
    {
        var script = new StringBuilder();
        for (var at = 0; at < seconds; at += LookSeconds)
        {
            if (at % RideSeconds == 0)
                script.AppendLine(CultureInfo.InvariantCulture, $"ride {Corners[at / RideSeconds % Corners.Length]} 0");
            script.AppendLine(CultureInfo.InvariantCulture, $"wait {LookSeconds}");
            script.AppendLine("expect othersDriving >= 1");
            script.AppendLine(CultureInfo.InvariantCulture, $"until othersLost = 0 {MaxLostSeconds}");
        }
        return script.ToString();
    }

    /// <summary>
    /// Returns a second address of this machine, which looks like another caller to the server. If there is none, all players share the
    /// loopback address.
    /// </summary>
    static string OtherAddress() =>
        Dns.GetHostAddresses(Dns.GetHostName(), AddressFamily.InterNetwork)
            .FirstOrDefault(static one => !IPAddress.IsLoopback(one))
            ?.ToString()
        ?? "127.0.0.1";

    static Dictionary<string, int> MoneyOf(AccountLine player) =>
        player.Ask("GetProfileVirtualCurrency")!["Currencies"]!
            .AsObject()
            .ToDictionary(static one => one.Key, static one => (int)one.Value!["Value"]!);

    static bool IsLate(Waits waits) => waits.Late > MaxLateShare * waits.Count;

    static JsonArray Tell(HonestPlayer[] players) =>
        [
            .. players.Select(static player =>
                (JsonNode)
                    FormattableString.Invariant(
                        $"{player.Name}: {player.Calls.Count} calls, {player.Calls.Late} late, slowest {player.Calls.Slowest} ms; {player.Messages.Count} messages, {player.Messages.Late} late, slowest {player.Messages.Slowest} ms"
                    )
            ),
        ];

    static void Check(bool isSo, string fault)
    {
        if (!isSo)
            Log.Error(fault);
    }
}
