using System.Globalization;
using ZarnEngine;

namespace ZarnDesktop;

/// <summary>A report that the player can send after a crash: the error, the version, and the end of the log.</summary>
sealed class CrashReport : IDisposable
{
    readonly DataFolder folder;
    readonly LogFile log;

    /// <summary>Reports unhandled errors on all threads until it's disposed.</summary>
    public CrashReport(DataFolder folder, LogFile log)
    {
        this.folder = folder;
        this.log = log;
        AppDomain.CurrentDomain.UnhandledException += OnUnhandled;
    }

    public void Dispose() => AppDomain.CurrentDomain.UnhandledException -= OnUnhandled;

    public static void Write(DataFolder folder, LogFile log, Exception error)
    {
        var name = $"crash_{new GameClock().LocalNow.ToString("yyyy-MM-dd_HH-mm-ss", CultureInfo.InvariantCulture)}.txt";
        Console.Error.WriteLine($"The game has crashed: {error.Message.Split('\n')[0]}");
        try
        {
            folder.WriteText(
                name,
                $"Version {VersionMode.Version}\n{error}\n\nThe end of the log:\n{string.Join('\n', log.LatestLines())}\n"
            );
            Console.Error.WriteLine($"A report is in {folder.PathOf(name)}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"No report could be written: {e.Message}\n{error}");
        }
    }

    void OnUnhandled(object sender, UnhandledExceptionEventArgs e) =>
        Write(folder, log, e.ExceptionObject as Exception ?? new InvalidOperationException($"{e.ExceptionObject}"));
}
