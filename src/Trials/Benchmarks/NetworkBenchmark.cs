using System.Diagnostics;
using System.Text.Json.Nodes;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>Measures what many players cost a game server over real sockets, and what the match system costs in a career race.</summary>
static class NetworkBenchmark
{
    const int Matches = 8;
    const int PlayersInMatch = 4;
    const int SettlingFrames = 240;
    const int Frames = 900;
    const double FrameSeconds = 1 / 60.0;
    const string Template = "Trials/Runabout";

    public static readonly Benchmark Definition = new(
        "network",
        "a server with 32 players in 8 matches, and the match system in a career race",
        Run
    )
    {
        IsRealTime = true,
    };

    static JsonObject Run(Game game)
    {
        var figures = MeasureServer(game);
        figures["careerMs"] = Math.Round(MeasureCareer(game), 4);
        return figures;
    }

    // ---- The server ----

    static JsonObject MeasureServer(Game game)
    {
        game.Assets.Register(Template, static () => Game.Current.Scenes.MakeTemplate(Template, Runabout.Build));
        var server = new NetworkServer();
        using var listener = SocketListener.Open(0, SocketListener.MakePrivateKey())!;
        server.Ready += client => PutIntoMatch(server, client);
        server.Start();
        var address = new GameServerAddress("127.0.0.1", listener.Port, listener.PublicKey).ToString();
        var players = new List<NetworkClient>();
        for (var i = 0; i < Matches * PlayersInMatch; i++)
        {
            var player = new NetworkClient();
            player.Connected += player.SendReady;
            player.Start(SocketDialer.Dial(address));
            players.Add(player);
        }

        var milliseconds = 0.0;
        var slowest = 0.0;
        var allocated = 0L;
        var sent = 0L;
        var watch = Stopwatch.StartNew();
        Action<ILine> accept = line => server.Accept(line);
        for (var frame = 0; frame < SettlingFrames + Frames; frame++)
        {
            if (frame == SettlingFrames)
            {
                milliseconds = 0.0;
                slowest = 0.0;
                allocated = 0L;
                sent = listener.BytesSent;
            }
            foreach (var player in players)
                player.Read();
            game.Frame((float)FrameSeconds);
            foreach (var player in players)
                player.Write();

            var (begun, before) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
            listener.Poll(accept);
            server.Read();
            server.Write();
            var taken = Stopwatch.GetElapsedTime(begun).TotalMilliseconds;
            milliseconds += taken;
            slowest = Math.Max(slowest, taken);
            allocated += GC.GetAllocatedBytesForCurrentThread() - before;
            SpinWait.SpinUntil(() => watch.Elapsed.TotalSeconds >= (frame + 1) * FrameSeconds);
        }
        var watched = Matches * PlayersInMatch * (PlayersInMatch - 1);
        var figures = new JsonObject
        {
            ["players"] = server.Connections.Count,
            ["carsSeen"] = players.Sum(player => player.Spawned.Count),
            ["serverMs"] = Math.Round(milliseconds / Frames, 3),
            ["serverSlowestMs"] = Math.Round(slowest, 3),
            ["serverBytesAllocatedAFrame"] = allocated / Frames,
            ["bytesASecondForAWatchedCar"] = Math.Round((listener.BytesSent - sent) / (Frames * FrameSeconds) / watched),
        };
        foreach (var player in players)
            player.Stop();
        server.Stop();
        return figures;
    }

    static void PutIntoMatch(NetworkServer server, NetworkConnection client)
    {
        var car = SceneObject.Instantiate(Game.Current.Assets.Load<SceneObject>(Template)!);
        car.GetComponent<NetworkIdentity>()!.MatchId = new(client.Id % Matches + 1, 0, 0, new byte[8]);
        server.SetPlayer(client, car);
    }

    // ---- The career ----

    /// <summary>Returns the average milliseconds per frame that the match system takes during a race.</summary>
    static double MeasureCareer(Game game)
    {
        var (begun, milliseconds) = (0L, 0.0);
        // Handlers run in the order of subscription, so the match system runs between Begin and End.
        game.MessagesArriving += Begin;
        game.MessagesLeaving += Begin;
        game.Preferences.SetInt("tutorial_level", 13);
        game.Scenes.Load(SignInScene.Name);
        PlayUntil(game, "garageReady", 60f);
        game.MessagesArriving += End;
        game.MessagesLeaving += End;
        Events.UILobby.CareerStoryRacingEnter.Call(0);
        PlayUntil(game, "isDriving", 60f);
        milliseconds = 0.0;
        for (var i = 0; i < Frames; i++)
            game.Frame((float)FrameSeconds);
        return milliseconds / Frames;

        void Begin() => begun = Stopwatch.GetTimestamp();
        void End() => milliseconds += Stopwatch.GetElapsedTime(begun).TotalMilliseconds;
    }

    static void PlayUntil(Game game, string figure, float maxSeconds)
    {
        for (; !(game.NamedValues.TryRead(figure, out var value) && value == 1.0); maxSeconds -= (float)FrameSeconds)
        {
            if (maxSeconds <= 0f)
                throw new ScriptFailure($"{figure} takes too long.");
            game.Frame((float)FrameSeconds);
            SpinWait.SpinUntil(static () => false, 4); // Give the services time to respond from other threads.
        }
    }
}
