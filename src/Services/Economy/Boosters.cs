using Nimbo;

namespace ZarnServices;

/// <summary>Effects of a player's boosters.</summary>
static class Boosters
{
    /// <summary>Returns the multiplier at that time.</summary>
    public static int FactorOf(PlayerCall call, string code, DateTime time) =>
        BoosterEffect.FactorOf(
            code,
            call.Content.Boosters,
            call.Belongings.Of(call.Player, time).Where(owned => !(owned.PurchaseDate > time))
        );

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
