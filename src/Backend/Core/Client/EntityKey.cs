namespace Nimbo;

/// <summary>How matchmaking tickets and clans name a player.</summary>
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
