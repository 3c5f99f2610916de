using System.Diagnostics;
using System.Globalization;
using System.Text.Json.Nodes;
using Nimbo;
using ZarnServices;

namespace ZarnTrials;

/// <summary>What a player notices of it when strangers send a game server all that they can.</summary>
static class SiegeBenchmark
{
    const int Port = 5700, Seconds = 120, SettlingSeconds = 15;
    const int LongestSignInMilliseconds = 20_000;
    const double FrameSeconds = 1 / 60.0, MessageSeconds = 0.1, CallSeconds = 0.5, LateMilliseconds = 200.0;

    public static readonly Benchmark Definition = new("siege",
        "a game server under floods, and a player there; behind it for how many seconds", static game => Run(game, Seconds))
    {
        IsRealTime = true,
        RunOn = static (game, seconds) => Run(game, int.Parse(seconds, CultureInfo.InvariantCulture)),
    };

    static JsonObject Run(Game game, int seconds)
    {
        using var server = new SiegedServer(Port);
        using var accounts = RemoteBackend.Of(server.Address);
        var player = new SiegeGuest(server.Address, SignIn(accounts, "player"));
        var (messages, calls) = (new Waits(), new Waits());
        var wasReady = true;
        player.Heard = message =>
        {
            // Others change the room, too.
            if (message.clientMatchOperation != ClientMatchOperation.UpdateRoom || message.playerInfos is not [var own, ..]
                || own.ready == wasReady) return;
            wasReady = own.ready;
            messages.End();
        };
        var watch = Stopwatch.StartNew();
        Play(SettlingSeconds, null);
        var before = server.Megabytes;
        var figures = new JsonObject
        {
            ["seconds"] = seconds,
            ["quietMessagesLate"] = messages.Late,
            ["quietMessageSlowestMs"] = messages.Slowest,
        };
        (messages, calls) = (new(), new());
        using (var siege = new Siege(server.Address, SignIn(accounts, "flooder")))
        {
            Play(seconds / 2, siege);
            figures["megabytesHalfway"] = server.Megabytes;
            Play(seconds / 2, siege);
            (figures["badKeys"], figures["junkPackets"]) = (siege.BadKeys, siege.JunkPackets);
            (figures["junkCalls"], figures["floodersPutOut"]) = (siege.JunkCalls, siege.FloodersPutOut);
        }
        (figures["messages"], figures["messagesLate"], figures["messageSlowestMs"]) = (messages.Count, messages.Late, messages.Slowest);
        (figures["calls"], figures["callsLate"], figures["callSlowestMs"]) = (calls.Count, calls.Late, calls.Slowest);
        Play(SettlingSeconds, null);
        (figures["playerPutOut"], figures["serverErrors"]) = (player.Connections - 1, server.Errors);
        (figures["megabytesBefore"], figures["megabytesAfter"]) = (before, server.Megabytes);
        player.Leave();
        return figures;

        void Play(int length, Siege? siege)
        {
            var (begun, nextMessage, nextCall) = (watch.Elapsed.TotalSeconds, 0.0, 0.0);
            for (var frame = 1; watch.Elapsed.TotalSeconds < begun + length && !game.IsQuitRequested; frame++)
            {
                var now = watch.Elapsed.TotalSeconds;
                player.Frame();
                if (player.IsAccepted && player.Room == default && frame % 60 == 0)
                    player.Ask(ServerMatchOperation.Create, text: "Quiet room");
                if (player.Room != default && now >= nextMessage && messages.Begin())
                {
                    nextMessage = now + MessageSeconds;
                    player.Ask(ServerMatchOperation.Ready);
                }
                if (now >= nextCall && calls.Begin())
                {
                    nextCall = now + CallSeconds;
                    var own = calls;
                    accounts.Send(new("GetCatalogItems", "{}", ""), _ => own.End());
                }
                player.Frame();
                siege?.Frame();
                game.Frame((float)FrameSeconds);
                SpinWait.SpinUntil(() => watch.Elapsed.TotalSeconds >= begun + frame * FrameSeconds);
            }
        }
    }

    static PlayFabAuthenticationContext SignIn(RemoteBackend accounts, string name)
    {
        ServiceAnswer? answer = null;
        var request = new LoginWithCustomIDRequest { CustomId = name, CreateAccount = true };
        accounts.Send(new("LoginWithCustomID", JsonPlugin.ToJson(request), ""), given => Volatile.Write(ref answer, given));
        if (!SpinWait.SpinUntil(() => Volatile.Read(ref answer) is not null, LongestSignInMilliseconds))
            throw new InvalidOperationException("The account service doesn't answer.");
        return JsonPlugin.FromAnswer<LoginResult>(answer!.Body).AuthenticationContext!;
    }

    /// <summary>One question at a time, and how long each waits for its answer.</summary>
    sealed class Waits
    {
        readonly Lock gate = new();
        long since;

        public int Count { get; private set; }
        public int Late { get; private set; }
        public double Slowest { get; private set; }

        public bool Begin()
        {
            lock (gate)
            {
                if (since != 0) return false;
                since = Stopwatch.GetTimestamp();
                return true;
            }
        }

        public void End()
        {
            lock (gate)
            {
                if (since == 0) return;
                var waited = Stopwatch.GetElapsedTime(since).TotalMilliseconds;
                (since, Count, Slowest) = (0, Count + 1, Math.Max(Slowest, Math.Round(waited)));
                if (waited > LateMilliseconds) Late++;
            }
        }
    }
}
