using System.Text.RegularExpressions;
using Nimbo;

namespace ZarnServices;

/// <summary>
/// The game's scripts. Some return how another player's car and character look, so their copies in a match look the same. The player's
/// other data stays private.
/// </summary>
static partial class GameScripts
{
    static readonly string[] CarLevels = [.. UpgradePart.All.Select(part => part.Key)];
    static readonly string[] Clothes =
    [
        "char_skin",
        "char_hair",
        "char_dress",
        "char_pants",
        "char_shoe",
        "char_sock",
        "char_mask",
        "char_ear",
    ];

    static readonly Dictionary<string, Func<PlayerCall, ScriptArguments, object?>> all = new()
    {
        ["getCurrentCar"] = CurrentCar,
        ["getBodyColor"] = static (call, a) => One(call, a, "cbc" + CarOf(a)),
        ["getRimColor"] = static (call, a) => One(call, a, "crc" + CarOf(a)),
        ["getRim"] = static (call, a) => One(call, a, "cur" + CarOf(a)),
        ["getHood"] = static (call, a) => One(call, a, "ch" + CarOf(a)),
        ["getSkirts"] = static (call, a) => One(call, a, "csk" + CarOf(a)),
        ["getFB"] = static (call, a) => One(call, a, "crFB" + CarOf(a)),
        ["getRB"] = static (call, a) => One(call, a, "crRB" + CarOf(a)),
        ["getWings"] = static (call, a) => One(call, a, "cwrwn" + CarOf(a)),
        ["getAllData"] = static (call, a) => LooksOf(call, a, CarOf(a)),
        ["getAllUpgradeData"] = static (call, a) => Several(call, a, CarLevels, CarOf(a)),
        ["getGenData"] = static (call, a) => Several(call, a, ["char_gen"], ""),
        ["getAllCharData"] = static (call, a) => Several(call, a, Clothes, GenderOf(a)),
        ["GetBestPlayer"] = static (call, _) => BestTime(call),
        ["SubmitTime"] = static (call, a) =>
        {
            Submit(call, a.sttm);
            return null;
        },
        ["getBanned"] = Banned,
        ["censorMessage"] = static (call, a) => new Dictionary<string, string> { ["text"] = ChatTexts.Clean(call, a.text) },
        ["raisePart"] = PartUpgrades.Raise,
        ["takeEarning"] = EarningsReceiver.Take,
    };

    public static Func<PlayerCall, ScriptArguments, object?>? Find(string name) => all.GetValueOrDefault(name);

    /// <summary>Whether the key holds the level of a car's part.</summary>
    public static bool IsLevel(string key) =>
        CarLevels.Any(part => key.StartsWith(part, StringComparison.Ordinal) && CarId().IsMatch(key[part.Length..]));

    static Dictionary<string, string> One(PlayerCall call, ScriptArguments arguments, string key) =>
        Of(call, arguments).TryGetValue(key, out var value) ? new() { ["color"] = value } : [];

    /// <summary>Returns the car only if the player owns it, because other players see it.</summary>
    static Dictionary<string, string> CurrentCar(PlayerCall call, ScriptArguments arguments)
    {
        var named = One(call, arguments, "ccar");
        return named.Values.All(car => call.Belongings.Has(PlayerOf(call, arguments), car)) ? named : [];
    }

    /// <summary>Returns the stored values by prefix, without the missing ones.</summary>
    static Dictionary<string, string> Several(PlayerCall call, ScriptArguments arguments, string[] prefixes, string ending)
    {
        var stored = Of(call, arguments);
        return prefixes
            .Where(prefix => stored.ContainsKey(prefix + ending))
            .ToDictionary(prefix => prefix, prefix => stored[prefix + ending]);
    }

    /// <summary>Returns the stored entries for the car, but only those that name an item made for it.</summary>
    static Dictionary<string, string> LooksOf(PlayerCall call, ScriptArguments arguments, string car) =>
        Of(call, arguments)
            .Where(one => one.Key.EndsWith(car, StringComparison.Ordinal) && one.Value.EndsWith("_" + car, StringComparison.Ordinal))
            .ToDictionary(one => one.Key[..^car.Length], one => one.Value);

    /// <summary>Returns the stored values as others see them: without items that the player neither owns nor gets for free.</summary>
    static Dictionary<string, string> Of(PlayerCall call, ScriptArguments arguments)
    {
        var player = PlayerOf(call, arguments);
        var owned = call.Belongings.Of(player).Select(static item => item.ItemId).ToHashSet();
        return call
            .Data.Get(player)
            .Where(entry =>
                owned.Contains(entry.Value.Value) || call.Content.Find(entry.Value.Value) is not { } item || FreeItems.Include(item)
            )
            .ToDictionary(entry => entry.Key, entry => entry.Value.Value);
    }

    static string PlayerOf(PlayerCall call, ScriptArguments arguments) =>
        arguments.playFabId.Length > 0 ? arguments.playFabId : call.Player;

    /// <summary>
    /// Returns the car's ID. Refuses anything else: the ID is the end of a key, so a made-up one could reach the player's other data.
    /// </summary>
    static string CarOf(ScriptArguments arguments) =>
        CarId().IsMatch(arguments.carItemID) ? arguments.carItemID : throw new Refusal("That isn't a car.", ErrorCode.INVALID_INPUT);

    static string GenderOf(ScriptArguments arguments) =>
        arguments.genStr is "m" or "f"
            ? arguments.genStr
            : throw new Refusal("The gender must be \"m\" or \"f\".", ErrorCode.INVALID_INPUT);

    [GeneratedRegex(@"^car\d+\z")]
    private static partial Regex CarId();

    /// <summary>Returns the players in the request who are banned, with the reasons.</summary>
    static Dictionary<string, string> Banned(PlayerCall call, ScriptArguments arguments)
    {
        if (call.Player != GameServerCalls.Account)
            throw Refusal.Logged("Only moderators can see other players' bans.");
        return arguments
            .players.Distinct()
            .Select(player => Bans.Active(call, player))
            .OfType<BanDetail>()
            .ToDictionary(static ban => ban.ProfileID, static ban => ban.Reason);
    }

    static Dictionary<string, int> BestTime(PlayerCall call) =>
        call.Statistics.Min(StatisticNames.StoryTime) is > 0 and var seconds ? new() { ["BestTime"] = seconds } : [];

    static void Submit(PlayerCall call, int seconds)
    {
        if (call.Player == GameServerCalls.Account)
            throw new Refusal("Only players can do that.", ErrorCode.NOT_ENOUGH_RIGHTS);
        if (call.IsFromOutside)
            throw Refusal.Logged("That isn't allowed.");
        if (seconds <= 0)
            throw new Refusal("A time must be more than zero.", ErrorCode.INVALID_INPUT);
        var best = call.Statistics.Get(call.Player, StatisticNames.StoryTime);
        if (best == 0 || seconds < best)
            call.Statistics.Set(call.Player, StatisticNames.StoryTime, seconds);
    }
}
