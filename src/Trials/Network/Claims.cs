using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>Counts what a player has claimed and bought, to find rewards that pay more often than they should.</summary>
sealed class Claims
{
    readonly Dictionary<string, int> counts = [];

    public void Count(string function, JsonObject request)
    {
        var what = request.Where(static one => one.Key is not ("ProfileID" or "TimeZone")).Select(static one => $" {one.Value}");
        var claim = function + string.Concat(what);
        counts[claim] = counts.GetValueOrDefault(claim) + 1;
    }

    /// <param name="days">Days in which the player has called the service.</param>
    public IEnumerable<string> FindExcess(int days) =>
        from one in counts
        where one.Value > MaxCount(one.Key, days)
        select $"{one.Key} paid {one.Value} times in {days} days";

    /// <summary>Returns how often an honest player can claim the same reward.</summary>
    int MaxCount(string claim, int days) =>
        claim.Split(' ')[0] switch
        {
            "ClaimNotificationReward" or "ClaimItemFormMessage" or "UnlockContainer" => 1,
            "PickupAchievementReward" => 3, // Tiers
            "GetRewardFromBattlePassInstance" => 2 + days / 30,
            "PickupProfileTaskReward" when claim.Contains("weekly") => 2 + days / 7,
            "PickupProfileTaskReward" or "PickupBattlePassTaskReward" => days,
            "PickupCalendarReward" when claim.Contains("vipweek") => counts
                .Where(static one => one.Key.StartsWith("PurchaseItem vipweek", StringComparison.Ordinal))
                .Sum(static one => one.Value),
            "PickupCalendarReward" => days,
            "SpinRoulette" => 3 * days,
            _ => int.MaxValue,
        };
}
