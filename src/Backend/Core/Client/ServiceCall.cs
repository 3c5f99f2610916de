namespace Nimbo;

/// <summary>One call on its way. A class, not a record: its text form must never show the body or the token.</summary>
public sealed class ServiceCall(string name, string body, string token)
{
    /// <summary>The client call: "LoginWithCustomID", "ExecuteFunction".</summary>
    public string Name { get; } = name;

    /// <summary>The request as JSON.</summary>
    public string Body { get; } = body;

    /// <summary>The signed-in session's token; empty before sign-in.</summary>
    public string Token { get; } = token;

    /// <summary>
    /// By which the service knows a call that is sent again because its answer got lost; empty where none can.
    /// </summary>
    public string Id { get; init; } = "";

    /// <summary>The address of the machine from which it came; empty for one of this program.</summary>
    public string Origin { get; init; } = "";
}
