using Nimbo;

namespace ZarnServices;

/// <summary>
/// Limits what players on other machines can earn. Their own game calculates the pay, and the service can't check whether they really drove
/// for it. So the service converts each amount to the time that a very good driver would need to earn it. The sum of these times may be at
/// most <see cref="MaxAdvance"/> ahead of the clock.
/// </summary>
static class Earnings
{
    /// <summary>
    /// End of the time that the player's earnings have used up, by currency, task, and <see cref="BoosterEffect.Experience"/>.
    /// </summary>
    sealed class UsedTime
    {
        public Dictionary<string, DateTime> Until = [];
    }

    const string StateName = "earned";

    /// <summary>Time that players can use in advance, because the pay for a drive arrives all at once.</summary>
    static readonly TimeSpan MaxAdvance = TimeSpan.FromMinutes(10);

    /// <summary>
    /// How long unused time stays usable. Games keep what they earn while they can't reach the service, and send it later.
    /// </summary>
    static readonly TimeSpan MaxDelay = TimeSpan.FromHours(8);

    /// <param name="kind">A currency, <see cref="BoosterEffect.Experience"/>, or a task.</param>
    /// <param name="amount">Amount before boosters.</param>
    /// <returns>The earliest time at which the player can have earned the amount.</returns>
    public static DateTime Count(PlayerCall call, string kind, int amount)
    {
        if (!call.IsFromOutside || amount <= 0)
            return call.Now - MaxDelay;
        var used = call.State<UsedTime>(StateName);
        if (!used.Until.TryGetValue(kind, out var begin))
            begin = call.Players.Get(call.Player).Created;
        // A time further ahead was stored while the clock was wrong.
        if (begin > call.Now + MaxAdvance)
            begin = call.Now;
        if (begin < call.Now - MaxDelay)
            begin = call.Now - MaxDelay;
        var hours = (double)amount / call.Content.MaxHourlyEarnings.GetValueOrDefault(kind);
        if (hours > (call.Now + MaxAdvance - begin).TotalHours)
            throw Refusal.Logged("You've reached this hour's limit. Try again later.", ErrorCode.ACTION_BLOCKED);
        used.Until[kind] = begin.AddHours(hours);
        call.SaveState(StateName, used);
        return used.Until[kind] - MaxAdvance;
    }
}
