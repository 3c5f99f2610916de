using System.Collections;
using System.Text.Json.Nodes;
using Nimbo;

namespace ZarnTrials;

/// <summary>
/// Builds requests as a modified game would: most of the values fit together, because they come from one record that the service has named.
/// The others are made up.
/// </summary>
sealed class FittingRequests(Random random, KnownRecords known)
{
    /// <summary>One value in this many is made up, although there is a fitting one.</summary>
    const int OddInterval = 12;

    /// <summary>Source of values that the game itself knows.</summary>
    public const string Game = "";

    /// <summary>What a call is about, by a part of its name: the call that lists these things, and the name of their ID there.</summary>
    static readonly (string Calls, string Source, string Id)[] origins =
    [
        ("Achievement", "GetProfileAchievements", "ID"),
        ("Avatar", "GetProfileAvatarTable", "ID"),
        ("BattlePass", "GetPlayerBattlePassStates", ""),
        ("Calendar", "GetAllCalendars", ""),
        ("ChatMessage|FormMessage", "GetMessagesFromChat", ""),
        ("Clan", "GetClanBadge", "ClanID"),
        ("ClanToProfile", "GetClanInventory", ""),
        ("CreateClan|SendMessage", nameof(Cheater.SignIn), ""),
        ("FabItem|GrantItems", "FetchItems", "ItemId"),
        ("Friend|InviteToClan", "GetLeaderboard", "ProfileID"),
        ("FromRecipe|ItemEquip|ItemUses|InventoryI|InvertoryI|Upgrade|ProfileToClan", "GetProfileInventory", "ItemInstanceId"),
        ("GrantItems", Game, ""),
        ("JoinToClan", "GetClansLeaderboard", ""),
        ("Lootbox|UnlockContainer", "GetProfileLootboxes", "ItemInstanceId"),
        ("Notification", "GetNotifications", "InstanceID"),
        ("PassTask", "GetBattlePassTasks", ""),
        ("ProfileTask|TasksForProfile", "GetTasksForProfile", ""),
        ("PurchaseItem", "GetCatalogItems", ""),
        ("PurchaseItem|Store", "GetAllStores", ""),
        ("Ticket", "GetBattlePassFullInformation", ""),
    ];

    /// <summary>Names in responses of values that have another name in requests.</summary>
    static readonly Dictionary<string, string> aliases = new()
    {
        ["CalendarID"] = "ID",
        ["Index"] = "Position",
        ["TaskID"] = "ID",
        ["TasksPoolID"] = "PoolID",
        ["TicketID"] = "ID",
    };

    (string Calls, string Source, string Id) origin;
    Dictionary<string, string> record = [];

    /// <summary>Chooses where the values for the next request come from. Returns the call that lists them.</summary>
    public string ChooseSource(string call)
    {
        origin = One([.. origins.Where(one => one.Calls.Split('|').Any(call.Contains)).DefaultIfEmpty(("", Game, ""))]);
        return origin.Source;
    }

    public JsonObject Make(Type? request)
    {
        if (request is null)
            return [];
        record = known.Find(origin.Source, [.. request.GetFields().Select(field => NameOf(field.Name))]);
        return (JsonObject)Value(request, "")!;
    }

    string NameOf(string field) =>
        field is "ID" or "Key" or "InventoryItemID" or "InstanceIDs" or "ItemsIDs" or "FriendProfileID" && origin.Id.Length > 0
            ? origin.Id
            : aliases.GetValueOrDefault(field, field);

    JsonNode? Value(Type type, string field)
    {
        var isOdd = random.Next(OddInterval) == 0;
        var fitting = isOdd ? null : record.GetValueOrDefault(NameOf(field));
        if (field == nameof(FunctionBaseRequest.ProfileID) && !isOdd || Nullable.GetUnderlyingType(type) is not null)
            return null;
        if (type == typeof(string))
            return fitting ?? (random.Next(4) > 0 ? known.Find(field) : $"Name {random.Next(10_000)}");
        if (type.IsEnum)
            return One(Enum.GetNames(type));
        if (type == typeof(bool))
            return random.Next(2) == 0;
        if (type.IsPrimitive)
            return int.TryParse(fitting, out var number) ? number : One([1, random.Next(8), random.Next(int.MinValue, int.MaxValue)]);
        if (typeof(IDictionary).IsAssignableFrom(type))
            return new JsonObject { [known.Find("ItemId")] = known.Find("ItemId") };
        if (typeof(IList).IsAssignableFrom(type))
            return new JsonArray(Value(type.GetElementType() ?? type.GetGenericArguments()[0], field));
        var fields = type.GetFields().Where(static one => !one.IsStatic && one.FieldType != typeof(object));
        return new JsonObject(fields.Select(one => KeyValuePair.Create(one.Name, Value(one.FieldType, one.Name))));
    }

    T One<T>(T[] some) => some[random.Next(some.Length)];
}
