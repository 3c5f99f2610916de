namespace Nimbo;

public enum PlayFabErrorCode
{
    Success = 0,
    Unknown = 1,
    ItemNotFound = 1047,
    CloudScriptAPIRequestError = 1210,
    InvalidAuthToken = 1326,
}

/// <summary>Reported when the service refuses a call or can't be reached.</summary>
public sealed class PlayFabError(PlayFabErrorCode code, string message, ErrorCode reason = ErrorCode.UNKNOWN, SystemLine? line = null)
{
    public PlayFabErrorCode Error { get; } = code;
    public string ErrorMessage { get; } = message;

    /// <summary>More specific than <see cref="Error"/>, or UNKNOWN if the service gives no reason.</summary>
    public ErrorCode Reason { get; } = reason;

    /// <summary>The message in a translatable form, if it contains a name, a number or a date.</summary>
    public SystemLine? Line { get; } = line;

    /// <summary>True if no response has arrived. The service may still have carried out the call.</summary>
    public bool IsUnanswered { get; init; }

    /// <summary>True if no connection could be opened, so that the service can't have carried out the call.</summary>
    public bool IsUnreachable { get; init; }

    public string GenerateErrorReport() => $"{ErrorMessage} (code {(int)Error})";
}
