namespace ZarnEngine;

public enum LogLevel
{
    Detail,
    Info,
    Warning,
    Error,
}

public readonly record struct LogEntry(LogLevel Level, string Text);
