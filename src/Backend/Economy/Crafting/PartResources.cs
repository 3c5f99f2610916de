namespace Nimbo;

/// <summary>Resources needed for a level of a car part, as listed in the description of its catalog item.</summary>
public static class PartResources
{
    /// <summary>Parses a description like "x3_2_1_eng21,x2_2_2_eng22", which means three of "eng21" and two of "eng22".</summary>
    /// <returns>Amounts by catalog ID.</returns>
    public static Dictionary<string, uint> Read(string? description)
    {
        var needs = new Dictionary<string, uint>();
        foreach (var row in (description ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries))
            if (row.Split('_') is [var count, _, _, var id] && uint.TryParse(count.TrimStart('x'), out var number))
                needs[id] = number;
            else
                Log.Warning($"\"{row}\" is no resource of an upgrade.");
        return needs;
    }
}
