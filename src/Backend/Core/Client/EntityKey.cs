namespace Nimbo;

/// <summary>Identifies a player for matchmaking tickets and clans.</summary>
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
