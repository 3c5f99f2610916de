using System.Collections;
using System.Text.Json;
using Nimbo;
using ZarnServices;

namespace ZarnTrials;

/// <summary>
/// Generates calls of everything that the account service offers, with values that no game sends: others' IDs, huge and negative amounts,
/// long texts, missing fields. Half of the values are plausible, so that a call gets as far as possible.
/// </summary>
/// <param name="ids">IDs of the players, clans and items that the calls are about.</param>
sealed class OddRequests(Random random, string[] ids)
{
    const int LongText = 20_000;
    const int LongList = 200;

    /// <summary>Plausible values, by the name of the field.</summary>
    static readonly Dictionary<string, string[]> likely = new()
    {
        ["Amount"] = ["1", "40000"],
        ["ExpToAdd"] = ["180", "3000"],
        ["Points"] = ["1", "30"],
        ["Code"] = ["CR", "GD", "UQ"],
        ["VirtualCurrency"] = ["CR", "GD", "UQ", "RM"],
        ["ItemId"] = ["eng21", "car42"],
        ["ItemID"] = ["eng21", "car42"],
        ["ItemsIDs"] = ["car42", "skin_2", "m_c_boost_2x", "eng51"],
        ["CatalogVersion"] = ["NimboItems", "NimboBattlePass", "NimboCalendar"],
        ["BattlePassID"] = ["season", ""],
        ["TasksPoolID"] = ["dailytasks", "weeklytasks"],
        ["TaskID"] = ["win2race", "drive5km"],
        ["CalendarID"] = ["dailylogin"],
        ["StatisticName"] = ["XP", "RacesWon", "Mine"],
        ["FunctionName"] = ["raisePart", "getAllData", "getCurrentCar", "SubmitTime"],
        ["ChatID"] = [NimboConstants.ChatGlobalID, "en", "tr"],
        ["Queue"] = ["Duel"],
        ["QueueName"] = ["Duel"],
        ["Target"] = ["0"],
        ["ContentType"] = ["0", "1", "2"],
        ["Method"] = ["0", "1"],
    };

    static readonly string[] numbers = ["0", "1", "5", "100", "-1", "2147483647", "-2147483648", "1e300", "\"NaN\"", "0.5", "null"];

    static readonly ILookup<string, Type> fields = typeof(FunctionBaseRequest)
        .Assembly.GetTypes()
        .Where(static type => type.Name.EndsWith("Request", StringComparison.Ordinal))
        .SelectMany(static type => type.GetFields())
        .ToLookup(static field => field.Name, static field => field.FieldType);

    /// <summary>All functions except those that delete something. If an attacker deleted its own account, the siege would end.</summary>
    readonly string[] functions =
    [
        .. LocalBackend.FunctionNames.Where(static name => !name.StartsWith("Delete", StringComparison.Ordinal)),
    ];
    readonly string[] calls = [.. typeof(PlayFabClientAPI).GetMethods().Select(static method => method.Name).Distinct()];

    public int Kinds => functions.Length + calls.Length;

    /// <summary>Returns a call of the next kind, so that all kinds take turns.</summary>
    public (string Name, string Body) Next(int number)
    {
        var index = number % Kinds;
        var body = Body();
        return index >= functions.Length
            ? (calls[index - functions.Length], body)
            : ("ExecuteFunction", $"{{\"FunctionName\":\"{functions[index]}\",\"FunctionParameter\":{body}}}");
    }

    string Body() =>
        random.Next(50) switch
        {
            0 => "[",
            1 => "null",
            2 => new string('[', 5000),
            _ =>
                $"{{{string.Join(',', fields.Where(_ => random.Next(3) > 0).Select(field => $"\"{field.Key}\":{Value(field.Key, field.First())}"))}}}",
        };

    string Value(string field, Type type)
    {
        if (field == nameof(FunctionBaseRequest.ProfileID))
            return random.Next(4) == 0 ? Text(One(ids)) : "\"\"";
        if (type == typeof(bool))
            return random.Next(2) == 0 ? "true" : "false";
        if (type.IsPrimitive || type.IsEnum || Nullable.GetUnderlyingType(type) is not null)
            return Likely() ?? One(numbers);
        if (type == typeof(string))
            return Likely() is { } text ? Text(text) : OddText();
        if (typeof(IDictionary).IsAssignableFrom(type))
            return $"{{{OddText()}:{OddText()},\"ccar\":\"car42\",\"engcar16\":\"5\"}}".Replace("null:", "\"a\":");
        if (type.IsArray || typeof(IList).IsAssignableFrom(type))
            return $"[{string.Join(',', Enumerable.Repeat(Text(Likely() ?? One(ids)), random.Next(10) == 0 ? LongList : random.Next(3)))}]";
        return random.Next(2) == 0
            ? "{}"
            : "{\"LoadLevel\":true,\"LoadClan\":true,\"LoadStatistics\":true,\"LoadProfileData\":true,\"LoadOnlineStatus\":true}";

        string? Likely() => random.Next(2) == 0 && likely.TryGetValue(field, out var some) ? One(some) : null;
    }

    string OddText() =>
        random.Next(8) switch
        {
            0 => "null",
            1 => "\"\"",
            2 => "\"\\u0000<b>\\ud83d\"",
            3 => random.Next(10) == 0 ? Text(new string('x', LongText)) : "\"'; DROP TABLE players; --\"",
            _ => Text(One(ids)),
        };

    T One<T>(T[] some) => some[random.Next(some.Length)];

    static string Text(string text) => JsonSerializer.Serialize(text);
}
