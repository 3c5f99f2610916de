using Nimbo;

namespace ZarnServices;

/// <summary>
/// Limits what players on other machines can earn in an hour to what a very good driver could. Their own game calculates the pay, and the
/// service can't check whether they really drove for it.
/// </summary>
static class Earnings
{
    /// <summary>An hour that begins with the first earnings.</summary>
    sealed class Hour
    {
        public DateTime Begin;
        public Dictionary<string, long> Earned = [];
    }

    const string StateName = "earned";

    /// <param name="kind">A currency, <see cref="BoosterEffect.Experience"/>, or a task.</param>
    /// <param name="amount">Amount before boosters.</param>
    public static void Count(PlayerCall call, string kind, int amount)
    {
        if (!call.IsFromOutside || amount <= 0)
            return;
        var hour = call.State<Hour>(StateName);
        // The absolute difference also ends an hour that lies in the future, after the clock was wrong.
        if ((call.Now - hour.Begin).Duration() >= TimeSpan.FromHours(1))
            hour = new() { Begin = call.Now };
        var earned = hour.Earned[kind] = hour.Earned.GetValueOrDefault(kind) + amount;
        if (earned > call.Content.MaxHourlyEarnings.GetValueOrDefault(kind))
            throw Refusal.Logged("You've earned as much as possible this hour. It'll count again later.", ErrorCode.ACTION_BLOCKED);
        call.SaveState(StateName, hour);
    }
}
