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
public sealed class PlayFabError(PlayFabErrorCode code, string message)
{
    public PlayFabErrorCode Error { get; } = code;
    public string ErrorMessage { get; } = message;

    public string GenerateErrorReport() => $"{ErrorMessage} (code {(int)Error})";
}
