namespace Nimbo;

/// <summary>A call to the service. It's a class, not a record, because its string form must never reveal the body or the token.</summary>
public sealed class ServiceCall(string name, string body, string token)
{
    /// <summary>Players shouldn't have to wait any longer to learn that something failed.</summary>
    public static readonly TimeSpan MaxTimeout = TimeSpan.FromSeconds(15);

    /// <summary>Name of the client call, such as "LoginWithCustomID" or "ExecuteFunction".</summary>
    public string Name { get; } = name;

    /// <summary>The request as JSON.</summary>
    public string Body { get; } = body;

    /// <summary>Token of the player's session; empty before sign-in.</summary>
    public string Token { get; } = token;

    /// <summary>
    /// Lets the service recognize a call that is sent again because its response was lost. Empty for calls that may be carried out twice.
    /// </summary>
    public string Id { get; init; } = "";

    /// <summary>Time after which the caller doesn't wait for a response any longer.</summary>
    public TimeSpan Timeout { get; init; } = MaxTimeout;

    /// <summary>Address of the calling machine; empty for calls from this program.</summary>
    public string Origin { get; init; } = "";
}
