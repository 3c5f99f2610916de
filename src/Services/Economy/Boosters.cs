using System.Globalization;
using Nimbo;

namespace ZarnServices;

/// <summary>What a booster multiplies: a currency that play earns, or experience.</summary>
public sealed record BoosterEffect(string Code, int Factor)
{
    public const string Experience = "XP";
}

/// <summary>Boosters that a player has and that haven't run out.</summary>
static class Boosters
{
    /// <summary>
    /// The strongest counts: they don't multiply each other. Of equal ones only
    /// the first runs; it stands for the others.
    /// </summary>
    public static int FactorOf(PlayerCall call, string code) =>
        call
            .Belongings.Of(call.Player)
            .Where(owned => call.Content.Boosters.GetValueOrDefault(owned.ItemId)?.Code == code)
            .Select(owned => call.Content.Boosters[owned.ItemId].Factor + LevelOf(owned))
            .DefaultIfEmpty(1)
            .Max();

    /// <summary>Each level is one factor more.</summary>
    static int LevelOf(ItemInstance booster) =>
        int.TryParse(booster.CustomData?.GetValueOrDefault(ItemDataKeys.UpgradeIndexKey), CultureInfo.InvariantCulture, out var level)
            ? level
            : 0;

    /// <summary>When a new one begins: after those that do the same, so that nobody pays twice for one hour.</summary>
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
