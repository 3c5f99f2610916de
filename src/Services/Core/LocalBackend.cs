using System.Collections.Concurrent;
using Nimbo;
using ZarnEngine;

namespace ZarnServices;

/// <summary>
/// The backend service, played on this machine. It works on a thread of its own, one call after another, each in one
/// transaction that is on the disk before the answer goes out. Several processes may share one folder.
/// </summary>
public sealed class LocalBackend : IServiceTransport, IServiceFile, IDisposable
{
    /// <summary>So begins the log's line of a refusal that no honest player meets.</summary>
    public const string NotedRefusal = "Refused to player";

    static readonly TimeSpan LongestGoodbye = TimeSpan.FromSeconds(20);

    /// <summary>Without a call: long enough to make the day's copy beside the game.</summary>
    static readonly TimeSpan QuietMoment = TimeSpan.FromSeconds(1);

    readonly BlockingCollection<(ServiceCall Call, Action<ServiceAnswer> Answered)> waiting = [];
    readonly Thread thread;
    readonly DatabaseFile file;
    readonly GameClock clock;
    readonly Random random;
    readonly Lazy<BackendContent> content;
    volatile ServiceDamage? damage;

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
        (file, this.clock, this.random) = (new(folder), clock, random);
        content = new(makeContent);
        thread = new Thread(Work) { IsBackground = true, Name = "Backend service" };
        thread.Start();
    }

    public ServiceDamage? Damage => damage;

    public bool KnowsDevicesOf(string folder) => Path.GetFullPath(folder) == Path.GetFullPath(file.Folder) && file.KnowsDevices;

    /// <summary>The service has let go of a file that it can't use, so nobody else touches it now.</summary>
    public void Replace(bool withCopy)
    {
        try
        {
            file.Replace(withCopy);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{file.Path} can't be replaced: {e.Message}");
        }
    }

    public void Send(ServiceCall call, Action<ServiceAnswer> answered)
    {
        if (waiting.IsAddingCompleted)
            answered(ServiceAnswer.Failed(PlayFabErrorCode.Unknown, "The service has ended."));
        else
            waiting.Add((call, answered));
    }

    /// <summary>Finishes what was sent.</summary>
    public void Dispose()
    {
        if (waiting.IsAddingCompleted)
            return;
        waiting.CompleteAdding();
        if (!thread.Join(LongestGoodbye))
            Log.Error("The backend service doesn't end.");
    }

    void Work()
    {
        Database? database = null;
        try
        {
            _ = content.Value;
        }
        catch (Exception) when (waiting.IsCompleted)
        {
            return;
        } // The game has ended before it had begun.
        catch (Exception e)
        {
            Log.Error($"The backend service has no content: {e}");
        } // Each call will fail by it.
        while (!waiting.IsCompleted)
        {
            if (!waiting.TryTake(out var next, QuietMoment))
            {
                if (database is not null && !waiting.IsAddingCompleted && !file.HasCopyOf(clock.UtcNow))
                    file.Copy(database, clock.UtcNow);
                continue;
            }
            ServiceAnswer answer;
            try
            {
                database ??= Database.Open(file, content.Value, clock);
                answer = new Dispatcher(next.Call, database, content.Value, clock.UtcNow, random).Answer();
                damage = null;
            }
            catch (Exception e)
            {
                damage = file.Explain(e);
                // Opened anew by the next call, which also finds out whether it is whole.
                database?.Dispose();
                database = null;
                if (damage is null)
                    Log.Error($"The backend service failed in {next.Call.Name}: {e}");
                else
                    Log.Warning($"The backend service can't use {damage.File} in {next.Call.Name}: {e.Message}");
                answer = ServiceAnswer.Failed(PlayFabErrorCode.Unknown, damage?.Reason ?? "The service is not available.");
            }
            next.Answered(answer);
        }
        if (database is null)
            return;
        file.Copy(database, clock.UtcNow);
        database.Dispose();
    }
}
