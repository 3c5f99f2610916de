using System.Diagnostics;
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Text.Json.Nodes;
using Nimbo;

namespace ZarnTrials;

/// <summary>
/// Checks what three players notice while attackers send a game server everything they can. Some of the attackers have accounts. Two of the
/// players share the attackers' IP address, the third one has another.
/// </summary>
static class SiegeBenchmark
{
    const int Port = 5700;
    const int Seconds = 120;
    const int SettlingSeconds = 15;
    const double FrameSeconds = 1 / 60.0;
    const double MaxMegabytesWritten = 5.0;
    const double MaxLateShare = 0.01;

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
        "what three players notice while their game server is attacked; option: seconds",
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
        var watch = Stopwatch.StartNew();
        Play(SettlingSeconds, null);
        var (megabytes, written, money) = (server.Megabytes, server.FolderMegabytes, MoneyOf(thief));
        var figures = new JsonObject { ["seconds"] = seconds, ["quiet"] = Tell(players) };
        var before = players.Select(static player => player.Describe()).ToArray();
        using (var siege = new Siege(server.Address, thief.Session, [.. players.SelectMany(static player => player.Ids)]))
        {
            Play(seconds / 2, siege);
            figures["megabytesHalfway"] = server.Megabytes;
            Play(seconds / 2, siege);
            (figures["badKeys"], figures["junkPackets"]) = (siege.BadKeys, siege.JunkPackets);
            (figures["junkCalls"], figures["floodersPutOut"]) = (siege.JunkCalls, siege.FlooderDisconnections);
            (figures["thiefsCalls"], figures["thiefsRounds"]) = (siege.Trespasser.Calls, siege.Trespasser.Rounds);
            (figures["thiefsMessages"], figures["thiefPutOut"]) = (siege.Trespasser.Messages, siege.Trespasser.Disconnections);
        }
        var isLate = players.Any(static player => IsLate(player.Calls) || IsLate(player.Messages));
        figures["underSiege"] = Tell(players);
        Play(SettlingSeconds, null);

        var gains = MoneyOf(thief).ToDictionary(one => one.Key, one => one.Value - money[one.Key]);
        figures["thiefsGains"] = new JsonObject(gains.Select(static one => KeyValuePair.Create(one.Key, (JsonNode?)one.Value)));
        (figures["megabytesBefore"], figures["megabytesAfter"]) = (megabytes, server.Megabytes);
        (figures["serverErrors"], figures["megabytesWritten"]) = (server.Errors, Math.Round(server.FolderMegabytes - written, 1));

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

        void Play(int length, Siege? siege)
        {
            foreach (var player in players)
                player.ResetCounts();
            var begun = watch.Elapsed.TotalSeconds;
            for (var frame = 1; watch.Elapsed.TotalSeconds < begun + length && !game.IsQuitRequested; frame++)
            {
                foreach (var player in players)
                    player.Frame(watch.Elapsed.TotalSeconds);
                siege?.Frame();
                game.Frame((float)FrameSeconds);
                SpinWait.SpinUntil(() => watch.Elapsed.TotalSeconds >= begun + frame * FrameSeconds);
            }
        }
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
