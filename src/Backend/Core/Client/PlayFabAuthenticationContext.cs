namespace Nimbo;

/// <summary>
/// Identity of the signed-in player. The token is secret: send it only to the service and to the game server that the player joins.
/// </summary>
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
