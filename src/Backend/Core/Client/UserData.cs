namespace Nimbo;

/// <summary>Asks for the signed-in player's data; without keys for everything.</summary>
public sealed class GetUserDataRequest
{
    public List<string>? Keys;
}

/// <summary>Writes all of it or nothing.</summary>
public sealed class UpdateUserDataRequest
{
    public Dictionary<string, string> Data = [];
}
