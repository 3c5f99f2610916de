using Nimbo;

namespace ZarnServices;

/// <summary>Refuses a call and tells the client why. Everything that the call has changed is rolled back.</summary>
public sealed class Refusal(string message, ErrorCode code = ErrorCode.UNKNOWN, PlayFabErrorCode serviceCode = PlayFabErrorCode.Unknown)
    : Exception(message)
{
    public ErrorCode Code { get; } = code;
    public PlayFabErrorCode ServiceCode { get; } = serviceCode;
    public SystemLine? Line { get; private init; }

    /// <summary>Whether to log the refusal for the service's operator, because honest players never cause it.</summary>
    public bool IsLogged { get; private init; }

    /// <summary>Creates a logged refusal, for requests that only a cheater or an attacker would send.</summary>
    public static Refusal Logged(string message, ErrorCode code = ErrorCode.NOT_ENOUGH_RIGHTS) => new(message, code) { IsLogged = true };

    /// <summary>Creates a refusal whose message contains names, numbers, or dates, and is translated for the player.</summary>
    /// <param name="words">Terms that are translated, too. Their placeholders follow those of the names.</param>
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
