using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>
/// What the account service has named to one player: items with their prices, tasks, messages, and so on. A record holds the values of a
/// JSON object, those of the objects around it, and those of the request.
/// </summary>
sealed class KnownRecords(Random random)
{
    /// <summary>Number of entries kept from a list's beginning, from its end, and from anywhere in it.</summary>
    const int ListShare = 3;

    /// <summary>From the latest response of each function.</summary>
    readonly Dictionary<string, List<Dictionary<string, string>>> byFunction = [];

    public bool Has(string function) => byFunction.ContainsKey(function);

    /// <summary>
    /// Returns one of the function's records that have most of these values. Prefers those in which many values are true, because a reward
    /// that can be claimed has such values.
    /// </summary>
    public Dictionary<string, string> Find(string function, string[] names)
    {
        var fitting = byFunction
            .GetValueOrDefault(function, [])
            .GroupBy(record => names.Count(record.ContainsKey))
            .MaxBy(static group => group.Key);
        return fitting is null
            ? []
            : random
                .GetItems([.. fitting], random.Next(1, 4))
                .MaxBy(static record => record.Values.Count(static value => value == "true"))!;
    }

    /// <summary>Returns a value of that name from any record, or an empty text.</summary>
    public string Find(string name)
    {
        string[] functions = [.. byFunction.Keys.Where(one => byFunction[one].Exists(record => record.ContainsKey(name)))];
        return functions.Length > 0 ? Find(functions[random.Next(functions.Length)], [name])[name] : "";
    }

    public void Learn(string function, JsonObject request, JsonNode? response)
    {
        byFunction[function] = [];
        var values = request.Where(static one => one.Value is JsonValue).ToDictionary(static one => one.Key, static one => $"{one.Value}");
        Add(function, response, values);
    }

    void Add(string function, JsonNode? node, Dictionary<string, string> around)
    {
        if (node is JsonArray { Count: > 0 } all)
            foreach (var one in all.Take(ListShare).Concat(all.TakeLast(ListShare)).Concat(random.GetItems<JsonNode?>([.. all], ListShare)))
                Add(function, one, around);
        if (node is not JsonObject parts)
            return;
        var record = new Dictionary<string, string>(around, StringComparer.OrdinalIgnoreCase);
        foreach (var (name, part) in parts)
            if (part is JsonValue && $"{part}" is { Length: > 0 } text)
                record[name] = text;
            else if (part is JsonObject { Count: > 0 } prices && name.EndsWith("Prices", StringComparison.Ordinal))
                (record["VirtualCurrency"], record["Price"]) = (prices.First().Key, $"{prices.First().Value}");
        byFunction[function].Add(record);
        foreach (var (_, part) in parts)
            Add(function, part, record);
    }
}
