using Nimbo;

namespace ZarnServices;

/// <summary>
/// What play pays is worked out by the player's own game. On another machine nobody can see whether he has driven for it, so within
/// an hour he earns no more than a very good driver could.
/// </summary>
static class Earnings
{
    /// <summary>Begins with what is earned first.</summary>
    sealed class Hour
    {
        public DateTime Begin;
        public Dictionary<string, long> Earned = [];
    }

    const string StateName = "earned";

    /// <param name="kind">A currency, <see cref="BoosterEffect.Experience"/>, or a task.</param>
    /// <param name="amount">Before boosters count.</param>
    public static void Count(PlayerCall call, string kind, int amount)
    {
        if (!call.IsFromOutside || amount <= 0)
            return;
        var hour = call.State<Hour>(StateName);
        // Also one that lies ahead: the clock was wrong.
        if ((call.Now - hour.Begin).Duration() >= TimeSpan.FromHours(1))
            hour = new() { Begin = call.Now };
        var earned = hour.Earned[kind] = hour.Earned.GetValueOrDefault(kind) + amount;
        if (earned > call.Content.MostEarnedInAnHour.GetValueOrDefault(kind))
            throw Refusal.Noted("Nobody earns that much in an hour. Later it counts again.", ErrorCode.ACTION_BLOCKED);
        call.SaveState(StateName, hour);
    }
}
