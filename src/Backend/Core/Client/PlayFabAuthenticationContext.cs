namespace Nimbo;

/// <summary>Identity of the signed-in player. The token is secret: send it to the service and nowhere else.</summary>
public sealed class PlayFabAuthenticationContext
{
    public string PlayFabId = "";
    public string EntityId = "";
    public string EntityType = "";
    public string EntityToken = "";
}

/// <summary>A response that signs the client in.</summary>
interface ISignsIn
{
    PlayFabAuthenticationContext AuthenticationContext { get; }
}
