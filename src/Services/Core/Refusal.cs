using Nimbo;

namespace ZarnServices;

/// <summary>The service says no, and why. Whatever the call has changed is undone.</summary>
public sealed class Refusal(string message, ErrorCode code = ErrorCode.UNKNOWN, PlayFabErrorCode serviceCode = PlayFabErrorCode.Unknown)
    : Exception(message)
{
    public ErrorCode Code { get; } = code;
    public PlayFabErrorCode ServiceCode { get; } = serviceCode;
}
