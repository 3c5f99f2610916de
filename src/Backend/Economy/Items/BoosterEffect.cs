using System.Globalization;

namespace Nimbo;

/// <summary>The currency or experience that a booster multiplies, and by how much.</summary>
public sealed record BoosterEffect(string Code, int Factor)
{
    public const string Experience = EarnedThing.Experience;

    /// <summary>
    /// Returns the highest multiplier, because boosters don't multiply each other. Equal boosters run one after the other, so a waiting one
    /// adds nothing.
    /// </summary>
    /// <param name="effects">Effects by item ID.</param>
    /// <param name="active">The player's active items. Only boosters count.</param>
    public static int FactorOf(string code, Dictionary<string, BoosterEffect> effects, IEnumerable<ItemInstance> active) =>
        active
            .Where(owned => effects.GetValueOrDefault(owned.ItemId)?.Code == code)
            .GroupBy(owned => effects[owned.ItemId])
            .Select(static equal => equal.Key.Factor + LevelOf(equal.MinBy(static owned => owned.Expiration ?? DateTime.MaxValue)!))
            .DefaultIfEmpty(1)
            .Max();

    /// <summary>Returns the booster's upgrade level. Each level adds 1 to the multiplier.</summary>
    static int LevelOf(ItemInstance booster) =>
        int.TryParse(booster.CustomData?.GetValueOrDefault(ItemDataKeys.UpgradeIndexKey), CultureInfo.InvariantCulture, out var level)
            ? level
            : 0;
}
