using System.Globalization;
using Nimbo;

namespace ZarnServices;

/// <summary>The currency or experience that a booster multiplies, and by how much.</summary>
public sealed record BoosterEffect(string Code, int Factor)
{
    public const string Experience = "XP";
}

/// <summary>Effects of a player's active boosters.</summary>
static class Boosters
{
    /// <summary>
    /// Returns the highest multiplier of the active boosters, because they don't multiply each other. Equal boosters run one after the
    /// other, so a waiting one adds nothing.
    /// </summary>
    public static int FactorOf(PlayerCall call, string code) =>
        call
            .Belongings.Of(call.Player)
            .Where(owned => call.Content.Boosters.GetValueOrDefault(owned.ItemId)?.Code == code)
            .GroupBy(owned => call.Content.Boosters[owned.ItemId])
            .Select(static equal => equal.Key.Factor + LevelOf(equal.MinBy(static owned => owned.Expiration ?? DateTime.MaxValue)!))
            .DefaultIfEmpty(1)
            .Max();

    /// <summary>Returns the booster's upgrade level. Each level adds 1 to the multiplier.</summary>
    static int LevelOf(ItemInstance booster) =>
        int.TryParse(booster.CustomData?.GetValueOrDefault(ItemDataKeys.UpgradeIndexKey), CultureInfo.InvariantCulture, out var level)
            ? level
            : 0;

    /// <summary>Returns when a new booster starts: after those with the same effect, so nobody pays twice for the same hour.</summary>
    public static DateTime BeginOf(PlayerCall call, string item) =>
        call.Content.Boosters.TryGetValue(item, out var effect)
            ? call
                .Belongings.Of(call.Player)
                .Where(owned => call.Content.Boosters.GetValueOrDefault(owned.ItemId) == effect)
                .Select(owned => owned.Expiration ?? call.Now)
                .Append(call.Now)
                .Max()
            : call.Now;
}
