namespace Nimbo;

/// <summary>Who is signed in. The token is a secret: it goes to the service and nowhere else.</summary>
public sealed class PlayFabAuthenticationContext
{
    public string PlayFabId = "";
    public string EntityId = "";
    public string EntityType = "";
    public string EntityToken = "";
}

/// <summary>An answer that leaves the client signed in.</summary>
interface ISignsIn
{
    PlayFabAuthenticationContext AuthenticationContext { get; }
}
