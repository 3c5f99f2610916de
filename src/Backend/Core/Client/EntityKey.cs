namespace Nimbo;

/// <summary>Identifies a player in matchmaking.</summary>
public sealed class EntityKey
{
    public string Id = "";
    public string Type = "";
}

public sealed class EntityTokenResponse
{
    public string EntityToken = "";
    public EntityKey? Entity;
}
