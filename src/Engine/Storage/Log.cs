namespace ZarnEngine;

/// <summary>The game's messages to its developers. Subscribe to <see cref="Written"/> to receive them.</summary>
public static class Log
{
    /// <summary>May be raised on any thread.</summary>
    public static event Action<LogEntry>? Written;

    /// <summary>Whether details are written, too.</summary>
    public static bool IsDetailed { get; set; }

    /// <summary>Writes a message that only helps with debugging.</summary>
    public static void Detail(string text)
    {
        if (IsDetailed)
            Write(LogLevel.Detail, text);
    }

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void Warning(string text) => Write(LogLevel.Warning, text);

    /// <summary>Writes an error. Scripted play and tests fail if there is one.</summary>
    public static void Error(string text) => Write(LogLevel.Error, text);

    public static void Exception(Exception e, EngineObject? source) =>
        Write(LogLevel.Error, source is null ? Inner(e).ToString() : $"{source.Name} ({source.GetType().Name}): {Inner(e)}");

    /// <summary>Unwraps the exception of a call through reflection.</summary>
    static Exception Inner(Exception e) => e is System.Reflection.TargetInvocationException { InnerException: { } inner } ? inner : e;

    static void Write(LogLevel level, string text) => Written?.Invoke(new(level, text));
}
