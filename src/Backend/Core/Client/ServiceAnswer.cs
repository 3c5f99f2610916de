namespace Nimbo;

/// <summary>Response of the service: the result as JSON, or an error.</summary>
public sealed class ServiceAnswer(string body, PlayFabError? error = null)
{
    public string Body { get; } = body;
    public PlayFabError? Error { get; } = error;

    /// <summary>Creates the error to report when no response has arrived.</summary>
    public static ServiceAnswer Missing(string reason, bool isUnreachable = false) =>
        new("", new PlayFabError(PlayFabErrorCode.Unknown, reason) { IsUnanswered = true, IsUnreachable = isUnreachable });

    public static ServiceAnswer Failed(
        PlayFabErrorCode code,
        string message,
        ErrorCode reason = ErrorCode.UNKNOWN,
        SystemLine? line = null
    ) => new("", new PlayFabError(code, message, reason, line));
}
