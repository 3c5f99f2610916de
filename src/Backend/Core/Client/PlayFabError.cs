namespace Nimbo;

public enum PlayFabErrorCode
{
    Success = 0,
    Unknown = 1,
    ItemNotFound = 1047,
    CloudScriptAPIRequestError = 1210,
    InvalidAuthToken = 1326,
}

/// <summary>The service, or the way to it, refused a call.</summary>
public sealed class PlayFabError(PlayFabErrorCode code, string message, ErrorCode reason = ErrorCode.UNKNOWN, SystemLine? line = null)
{
    public PlayFabErrorCode Error { get; } = code;
    public string ErrorMessage { get; } = message;

    /// <summary>More exact than the code, where the service knows it.</summary>
    public ErrorCode Reason { get; } = reason;

    /// <summary>The message for the player's language, where it holds a name, a number or a date.</summary>
    public SystemLine? Line { get; } = line;

    public string GenerateErrorReport() => $"{ErrorMessage} (code {(int)Error})";
}
