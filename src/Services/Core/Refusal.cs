using Nimbo;

namespace ZarnServices;

/// <summary>The service says no, and why. Whatever the call has changed is undone.</summary>
public sealed class Refusal(string message, ErrorCode code = ErrorCode.UNKNOWN, PlayFabErrorCode serviceCode = PlayFabErrorCode.Unknown)
    : Exception(message)
{
    public ErrorCode Code { get; } = code;
    public PlayFabErrorCode ServiceCode { get; } = serviceCode;
    public SystemLine? Line { get; private init; }

    /// <summary>Honest play never leads to it, so whoever runs the service finds it in the log.</summary>
    public bool IsNoted { get; private init; }

    /// <summary>For what only somebody asks who wants to harm the service, or to have more than others.</summary>
    public static Refusal Noted(string message, ErrorCode code = ErrorCode.NOT_ENOUGH_RIGHTS) => new(message, code) { IsNoted = true };

    /// <summary>With names, numbers or dates in it that a player reads in his language.</summary>
    /// <param name="words">Terms, too; their gaps come behind those of the names.</param>
    public static Refusal With(string term, string[] names, ErrorCode code = ErrorCode.UNKNOWN, params string[] words) =>
        new(string.Format(term, [.. names, .. words]), code)
        {
            Line = new()
            {
                Term = term,
                Names = names,
                Words = words,
            },
        };
}
