using System.Collections.Concurrent;
using Nimbo;
using ZarnEngine;

namespace ZarnServices;

/// <summary>
/// The backend service, running on this machine. It handles calls one at a time on its own thread, and commits the transaction of each
/// before it sends the response. Several processes may share one folder.
/// </summary>
public sealed class LocalBackend : IServiceTransport, IServiceFile, IDisposable
{
    /// <summary>Start of the log line for a refusal that honest players never cause.</summary>
    public const string LoggedRefusal = "Refused to player";

    static readonly TimeSpan ShutdownTimeout = TimeSpan.FromSeconds(20);

    /// <summary>Maximum time for the last copy when the service ends. If the database is too large for that, the daily copy stays.</summary>
    static readonly TimeSpan LastCopyTimeout = TimeSpan.FromSeconds(5);

    /// <summary>Time without calls after which the daily copy is made.</summary>
    static readonly TimeSpan IdleBeforeCopy = TimeSpan.FromSeconds(1);

    readonly BlockingCollection<(ServiceCall Call, Action<ServiceAnswer> Answered)> waiting = [];
    readonly Thread thread;
    readonly DatabaseFile file;
    readonly GameClock clock;
    readonly Random random;
    readonly Lazy<BackendContent> content;
    volatile ServiceDamage? damage;

    /// <summary>Names of all cloud functions.</summary>
    public static IEnumerable<string> FunctionNames => FunctionTable.CloudFunctions.Names;

    /// <summary>
    /// Types of the requests that signed-in players on other machines may send, by the name of the call. Null if a call takes none.
    /// </summary>
    public static Dictionary<string, Type?> OpenCalls =>
        FunctionTable
            .CloudFunctions.All.Concat(FunctionTable.ClientCalls.All)
            .Where(static one => one.Value is { IsInternalOnly: false, IsForModerators: false, NeedsSession: true })
            .DistinctBy(static one => one.Key)
            .ToDictionary(static one => one.Key, static one => one.Value.RequestType);

    public LocalBackend(string folder, BackendContent content, GameClock clock, Random random)
        : this(folder, () => content, clock, random) { }

    /// <summary>
    /// Creates the content on the service's own thread, while the game opens its window. The clock is shared with the game, so shifting it
    /// affects both.
    /// </summary>
    public LocalBackend(string folder, Func<BackendContent> makeContent, GameClock clock, Random random)
    {
        file = new(folder);
        this.clock = clock;
        this.random = random;
        content = new(makeContent);
        thread = new Thread(Work) { IsBackground = true, Name = "Backend service" };
        thread.Start();
    }

    public ServiceDamage? Damage => damage;

    public bool HasDeviceAccounts(string folder) => Path.GetFullPath(folder) == Path.GetFullPath(file.Folder) && file.HasDevices;

    /// <summary>Replaces a database file that the service can't use. The service has already closed it.</summary>
    public void Reset(bool withCopy)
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
            answered(ServiceAnswer.Failed(PlayFabErrorCode.Unknown, "The service has stopped."));
        else
            waiting.Add((call, answered));
    }

    /// <summary>Finishes the pending calls first.</summary>
    public void Dispose()
    {
        if (waiting.IsAddingCompleted)
            return;
        waiting.CompleteAdding();
        if (!thread.Join(ShutdownTimeout))
            Log.Error("The backend service doesn't stop.");
    }

    void Work()
    {
        Database? database = null;
        var isKnownIntact = false;
        var dailyCopy = new DailyCopy(file);
        Moderators? moderators = null;
        try
        {
            _ = content.Value;
        }
        catch (Exception) when (waiting.IsCompleted)
        {
            // The game quit while it was still starting.
            return;
        }
        catch (Exception e)
        {
            // Every call will fail with the same exception.
            Log.Error($"The backend service has no content: {e}");
        }
        while (!waiting.IsCompleted)
        {
            if (!waiting.TryTake(out var next, IdleBeforeCopy))
            {
                if (database is not null && !waiting.IsAddingCompleted)
                    dailyCopy.MakeIfDue(clock.UtcNow, isQuiet: true);
                continue;
            }
            ServiceAnswer answer;
            try
            {
                if (database is null)
                {
                    database = Database.Open(file, content.Value, clock, isKnownIntact);
                    isKnownIntact = true;
                    moderators = new(file.Folder);
                }
                dailyCopy.MakeIfDue(clock.UtcNow, isQuiet: false);
                moderators!.Update(database, clock.UtcNow);
                answer = new Dispatcher(next.Call, database, content.Value, clock.UtcNow, random).Answer();
                damage = null;
            }
            catch (Exception e)
            {
                damage = file.Explain(e);
                // The next call opens the database again, and checks whether it's intact, unless only the disk is full, for example.
                isKnownIntact &= damage is { IsPermanent: false };
                database?.Dispose();
                database = null;
                if (damage is null)
                    Log.Error($"The backend service failed in {next.Call.Name}: {e}");
                else
                {
                    // The player may decide to replace the file.
                    dailyCopy.Cancel();
                    Log.Warning($"The backend service can't use {damage.File} in {next.Call.Name}: {e.Message}");
                }
                // Players on other machines would look for the fault on their own.
                var reason = next.Call.Origin.Length == 0 ? damage?.Reason : null;
                answer = ServiceAnswer.Failed(PlayFabErrorCode.Unknown, reason ?? "The service isn't available.");
            }
            next.Answered(answer);
        }
        dailyCopy.Cancel();
        if (database is null)
            return;
        using (var timeout = new CancellationTokenSource(LastCopyTimeout))
            file.Copy(clock.UtcNow, timeout.Token);
        database.Dispose();
    }
}
