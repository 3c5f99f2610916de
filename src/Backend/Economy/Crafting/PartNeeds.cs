namespace Nimbo;

/// <summary>The resources that a level of a car's part takes, as the catalogue's item of that level describes them.</summary>
public static class PartNeeds
{
    /// <summary>"x3_2_1_eng21,x2_2_2_eng22": three of the one and two of the other.</summary>
    /// <returns>Counts by catalogue id.</returns>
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
