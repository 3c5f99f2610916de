namespace Nimbo;

/// <summary>Requests the signed-in player's data. Without keys, requests everything.</summary>
public sealed class GetUserDataRequest
{
    public List<string>? Keys;
}

/// <summary>Saves either all entries or none.</summary>
public sealed class UpdateUserDataRequest
{
    public Dictionary<string, string> Data = [];
}
