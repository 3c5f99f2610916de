using System.Diagnostics;
using System.Text.Json.Nodes;
using Nimbo;

namespace ZarnTrials;

/// <summary>
/// Runs eight copies of the game that share the service's folder and have a chat open. Measures how long it takes to read the chat, and how
/// much time that adds to a frame.
/// </summary>
static class SocialBenchmark
{
    const int Programs = 8;
    const double WarmingSeconds = 15;
    const double Seconds = 20;
    const string Reader = "reader";
    const int MeasuredFrames = 3000;

    public static readonly Benchmark Definition = new(
        "social",
        $"{Programs} programs with an open chat on the same service folder; option: {Reader} for one of them",
        Run
    )
    {
        IsRealTime = true,
        RunOn = (game, _) => Read(game),
    };

    static JsonObject Run(Game game)
    {
        var shared = Directory.CreateTempSubdirectory("zarn-social-").FullName;
        var readers = Enumerable.Range(0, Programs).Select(i => Start(shared, i)).ToList();
        var reads = new List<double>();
        foreach (var reader in readers)
        {
            var told = reader.StandardOutput.ReadToEnd();
            reader.WaitForExit(TimeSpan.FromSeconds(Seconds));
            reads.AddRange(JsonNode.Parse(told)!["looksMs"]!.AsArray().Select(look => look!.GetValue<double>()));
            reader.Dispose();
        }
        Directory.Delete(shared, recursive: true);
        reads.Sort();
        return new()
        {
            ["looks"] = reads.Count,
            ["medianMs"] = reads[reads.Count / 2],
            ["slowestHundredthMs"] = reads[reads.Count * 99 / 100],
            ["slowestMs"] = reads[^1],
            ["frameMsOfALook"] = Math.Round(CostOfRead(game), 4),
        };
    }

    /// <summary>Starts this program again, as another player.</summary>
    static Process Start(string shared, int number)
    {
        var own = Environment.GetCommandLineArgs()[0];
        var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true };
        if (Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet")
            start.ArgumentList.Add(own);
        foreach (
            var word in new[]
            {
                "--data",
                Path.Combine(shared, $"player{number}"),
                "--backend-data",
                shared,
                "--benchmark",
                "social",
                Reader,
            }
        )
            start.ArgumentList.Add(word);
        return Process.Start(start)!;
    }

    // ---- One program ----

    static JsonObject Read(Game game)
    {
        var reads = new List<double>();
        SignIn(game);
        var stopwatch = new WatchedTransport(PlayFabSettings.Transport!, "GetMessagesFromChat");
        PlayFabSettings.Transport = stopwatch;
        var chat = NimboModule.Get<NimboChatModule>().GetOrCreateChat(ChatTitle.GLOBAL);
        chat.Load();
        Play(game, WarmingSeconds);
        stopwatch.Milliseconds.Clear();
        Play(game, Seconds);
        chat.Dispose();
        return new() { ["looksMs"] = new JsonArray([.. stopwatch.Milliseconds.Select(look => (JsonNode)Math.Round(look, 3))]) };
    }

    static void SignIn(Game game)
    {
        var login = BackendTasks.Call<NimboLoginResult>(NimboModule.Get<NimboAuthModule>().LoginWithDevice);
        while (!login.IsCompleted)
            game.Frame(1 / 60f);
    }

    static void Play(Game game, double seconds)
    {
        var watch = Stopwatch.StartNew();
        for (var last = 0.0; last < seconds; )
        {
            SpinWait.SpinUntil(() => watch.Elapsed.TotalSeconds >= last + 1 / 60.0);
            var now = watch.Elapsed.TotalSeconds;
            game.Frame((float)(now - last));
            last = now;
        }
    }

    // ---- The frame ----

    /// <summary>Compares frames in which the chat is read with frames in which it isn't.</summary>
    static double CostOfRead(Game game)
    {
        SignIn(game);
        var chats = NimboModule.Get<NimboChatModule>();
        var (plain, looking, answered) = (0.0, 0.0, 0);
        for (var i = 0; i < 2 * MeasuredFrames; i++)
        {
            var begun = Stopwatch.GetTimestamp();
            if (i % 2 == 0)
                chats.GetMessagesFromChat(NimboConstants.ChatGlobalID, NimboConstants.ChatCompareCount, _ => answered++);
            game.Frame(1 / 60f);
            var taken = Stopwatch.GetElapsedTime(begun).TotalMilliseconds;
            // The response may arrive in the next frame, so include the frames without a call.
            looking += taken;
            SpinWait.SpinUntil(() => answered > i / 2, TimeSpan.FromMilliseconds(2));
        }
        for (var i = 0; i < 2 * MeasuredFrames; i++)
        {
            var begun = Stopwatch.GetTimestamp();
            game.Frame(1 / 60f);
            plain += Stopwatch.GetElapsedTime(begun).TotalMilliseconds;
            SpinWait.SpinUntil(() => false, TimeSpan.FromMilliseconds(1));
        }
        return Math.Max(0, looking - plain) / MeasuredFrames;
    }

    /// <summary>Records how long the calls of one function take.</summary>
    sealed class WatchedTransport(IServiceTransport service, string function) : IServiceTransport
    {
        public List<double> Milliseconds { get; } = [];

        public void Send(ServiceCall call, Action<ServiceAnswer> answered)
        {
            var begun = Stopwatch.GetTimestamp();
            service.Send(call, answer =>
            {
                if (call.Body.Contains(function, StringComparison.Ordinal))
                    lock (Milliseconds)
                        Milliseconds.Add(Stopwatch.GetElapsedTime(begun).TotalMilliseconds);
                answered(answer);
            });
        }
    }
}
