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

    /// <summary>Time at which the service sent the response, in UTC. Null if the service is older than this field.</summary>
    public DateTime? ServerTime;
}

/// <summary>A response that signs the client in.</summary>
interface ISignsIn
{
    PlayFabAuthenticationContext AuthenticationContext { get; }
}
