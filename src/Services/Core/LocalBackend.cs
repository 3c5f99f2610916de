using System.Collections.Concurrent;
using Nimbo;
using ZarnEngine;

namespace ZarnServices;

/// <summary>
/// The backend service, played on this machine. It works on a thread of its own, one call after another, each in one
/// transaction that is on the disk before the answer goes out. Several processes may share one folder.
/// </summary>
public sealed class LocalBackend : IServiceTransport, IDisposable
{
    static readonly TimeSpan LongestGoodbye = TimeSpan.FromSeconds(5);

    readonly BlockingCollection<(ServiceCall Call, Action<ServiceAnswer> Answered)> waiting = [];
    readonly Thread thread;
    readonly string folder;
    readonly GameClock clock;
    readonly Random random;
    readonly Lazy<BackendContent> content;

    /// <summary>Every cloud function that there is.</summary>
    public static IEnumerable<string> FunctionNames => FunctionTable.CloudFunctions.Names;

    public LocalBackend(string folder, BackendContent content, GameClock clock, Random random)
        : this(folder, () => content, clock, random) { }

    /// <summary>
    /// The clock is shared with the game: who moves it moves both. The content is made on the service's own thread, while
    /// the game opens its window.
    /// </summary>
    public LocalBackend(string folder, Func<BackendContent> makeContent, GameClock clock, Random random)
    {
        (this.folder, this.clock, this.random) = (folder, clock, random);
        content = new(makeContent);
        thread = new Thread(Work) { IsBackground = true, Name = "Backend service" };
        thread.Start();
    }

    public void Send(ServiceCall call, Action<ServiceAnswer> answered)
    {
        if (waiting.IsAddingCompleted) answered(ServiceAnswer.Failed(PlayFabErrorCode.Unknown, "The service has ended."));
        else waiting.Add((call, answered));
    }

    /// <summary>Finishes what was sent.</summary>
    public void Dispose()
    {
        if (waiting.IsAddingCompleted) return;
        waiting.CompleteAdding();
        if (!thread.Join(LongestGoodbye)) Log.Error("The backend service doesn't end.");
    }

    void Work()
    {
        Database? database = null;
        try { _ = content.Value; }
        catch (Exception e) { Log.Error($"The backend service has no content: {e}"); } // Each call will fail by it.
        foreach (var (call, answered) in waiting.GetConsumingEnumerable())
        {
            ServiceAnswer answer;
            try
            {
                database ??= Database.Open(folder, content.Value, clock);
                answer = Dispatcher.Answer(call, database, content.Value, clock.UtcNow, random);
            }
            catch (Exception e)
            {
                Log.Error($"The backend service failed in {call.Name}: {e}");
                answer = ServiceAnswer.Failed(PlayFabErrorCode.Unknown, "The service is not available.");
            }
            answered(answer);
        }
        database?.Dispose();
    }
}
