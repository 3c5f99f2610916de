namespace ZarnEngine;

/// <summary>What the game has to say to its developers. Who wants to read along adds a listener.</summary>
public static class Log
{
    /// <summary>May come from any thread.</summary>
    public static event Action<LogEntry>? Written;

    /// <summary>Details are written, too.</summary>
    public static bool IsDetailed { get; set; }

    /// <summary>What only helps to look for a fault.</summary>
    public static void Detail(string text)
    {
        if (IsDetailed)
            Write(LogLevel.Detail, text);
    }

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void Warning(string text) => Write(LogLevel.Warning, text);

    /// <summary>Scripted play and tests fail on one.</summary>
    public static void Error(string text) => Write(LogLevel.Error, text);

    public static void Exception(Exception e, EngineObject? source) =>
        Write(LogLevel.Error, source is null ? Inner(e).ToString() : $"{source.Name} ({source.GetType().Name}): {Inner(e)}");

    /// <summary>A call by name hides the error that counts in another one.</summary>
    static Exception Inner(Exception e) => e is System.Reflection.TargetInvocationException { InnerException: { } inner } ? inner : e;

    static void Write(LogLevel level, string text) => Written?.Invoke(new(level, text));
}
