using System.Globalization;
using System.Text;

namespace Rigwork.Utilities.Internal;

/// <summary>Writes the toolkit's messages to the game's log and, on request, to a separate file in the data folder.</summary>
public static class ToolkitDebug
{
    public const string LogFile = "rigwork.log";
    const string Prefix = "<b>Rigwork</b>: ";
    const string NewLine = "\r\n";

    static readonly Encoding Utf8WithMark = new UTF8Encoding(encoderShouldEmitUTF8Identifier: true);

    /// <summary>
    /// The game whose separate log file can't be written. After one warning, the toolkit's messages no longer go to that file.
    /// </summary>
    static WeakReference<Game>? gameWithoutFile;

    public static void Log(string message, bool writeToLog) => Log(message, null, writeToLog);

    public static void Warning(string message, bool writeToLog) => Warning(message, null, writeToLog);

    public static void Error(string message, bool writeToLog) => Error(message, null, writeToLog);

    public static void Error(Exception exception, bool writeToLog) => Error(exception, null, writeToLog);

    public static void Log(string message, EngineObject? context, bool writeToLog)
    {
        ZarnEngine.Log.Info(Prefix + message);
        if (writeToLog)
            AddToLogFile("Info: " + message);
    }

    public static void Warning(string message, EngineObject? context, bool writeToLog)
    {
        ZarnEngine.Log.Warning(Prefix + message);
        if (writeToLog)
            AddToLogFile("Warning: " + message);
    }

    public static void Error(string message, EngineObject? context, bool writeToLog)
    {
        ZarnEngine.Log.Error(Prefix + message);
        if (writeToLog)
            AddToLogFile("Error: " + message);
    }

    public static void Error(Exception exception, EngineObject? context, bool writeToLog)
    {
        ZarnEngine.Log.Exception(exception, context);
        if (writeToLog)
            AddToLogFile($"Exception: {exception.Message}{NewLine}{exception.Source}{NewLine}{exception.StackTrace}");
    }

    public static void AddToLogFile(string message)
    {
        var game = Game.Current;
        if (gameWithoutFile is not null && gameWithoutFile.TryGetTarget(out var failed) && failed == game)
            return;
        var time = game.Clock.LocalNow.ToString("MM/dd/yyyy hh:mm tt", CultureInfo.CurrentCulture);
        try
        {
            using var file = new StreamWriter(game.Storage.PathOf(LogFile), append: true, Utf8WithMark);
            file.Write($"[{time}] {message}{NewLine}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            gameWithoutFile = new(game);
            ZarnEngine.Log.Warning($"{Prefix}{LogFile} can't be written: {e.Message}");
        }
    }
}
