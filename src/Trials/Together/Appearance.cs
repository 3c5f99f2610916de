using System.Numerics;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>A car or person as one game presented it at one moment.</summary>
/// <param name="Time">By the server's clock, in seconds.</param>
/// <param name="Id">The same in all games.</param>
/// <param name="IsOwn">Whether it belongs to the player of this game.</param>
/// <param name="IsSimulated">Whether this game simulates it. All others should present the same.</param>
/// <param name="IsLate">Whether nothing arrives from the game that simulates it.</param>
/// <param name="Shown">Values of the traits, by name.</param>
sealed record Appearance(double Time, uint Id, bool IsCar, bool IsOwn, bool IsSimulated, bool IsLate, Dictionary<string, object> Shown)
{
    public string ToLine()
    {
        var shown = new JsonObject();
        foreach (var (name, value) in Shown)
            shown[name] = value switch
            {
                bool isOn => isOn,
                double number => number,
                Vector3 position => new JsonArray(position.X, position.Y, position.Z),
                _ => value.ToString(),
            };
        return new JsonObject
        {
            ["time"] = Math.Round(Time, 3),
            ["id"] = Id,
            ["isCar"] = IsCar,
            ["isOwn"] = IsOwn,
            ["isSimulated"] = IsSimulated,
            ["isLate"] = IsLate,
            ["shown"] = shown,
        }.ToJsonString();
    }

    public static Appearance Read(string line)
    {
        var one = JsonDocument.Parse(line).RootElement;
        return new(
            one.GetProperty("time").GetDouble(),
            one.GetProperty("id").GetUInt32(),
            one.GetProperty("isCar").GetBoolean(),
            one.GetProperty("isOwn").GetBoolean(),
            one.GetProperty("isSimulated").GetBoolean(),
            one.GetProperty("isLate").GetBoolean(),
            one.GetProperty("shown").EnumerateObject().ToDictionary(static trait => trait.Name, static trait => Value(trait.Value))
        );
    }

    static object Value(JsonElement value) =>
        value.ValueKind switch
        {
            JsonValueKind.True => true,
            JsonValueKind.False => false,
            JsonValueKind.Number => value.GetDouble(),
            JsonValueKind.Array => new Vector3(value[0].GetSingle(), value[1].GetSingle(), value[2].GetSingle()),
            _ => value.GetString()!,
        };
}
