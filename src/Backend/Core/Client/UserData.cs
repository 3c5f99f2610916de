namespace Nimbo;

/// <summary>Of the signed-in player; without keys: everything.</summary>
public sealed class GetUserDataRequest { public List<string>? Keys; }

/// <summary>Writes all of it or nothing.</summary>
public sealed class UpdateUserDataRequest { public Dictionary<string, string> Data = []; }
