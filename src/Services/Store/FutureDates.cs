namespace ZarnServices;

/// <summary>
/// Dates that were stored while the clock was ahead. Left alone, they would silence chats, keep players online, extend bans, and count
/// against limits until that day.
/// </summary>
static class FutureDates
{
    static readonly DateTime Earliest = new(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// Whether the clock can be right. A computer whose battery is empty starts years in the past, until it gets the time from the network.
    /// If dates were corrected meanwhile, they would stay wrong.
    /// </summary>
    public static bool IsPossible(DateTime now) => now >= Earliest;

    /// <summary>
    /// Moves dates in the future back by the time that the clock was ahead, or to the present if they would still lie in the future.
    /// </summary>
    public static void MoveBack(Database database, DateTime now, TimeSpan by)
    {
        var shift = (long)by.TotalMilliseconds;
        database.Execute($"UPDATE messages SET at = MIN(at - {shift}, {now}) WHERE at > {now}");
        database.Execute($"UPDATE letters SET at = MIN(at - {shift}, {now}) WHERE at > {now}");
        database.Execute($"UPDATE friend_requests SET at = MIN(at - {shift}, {now}) WHERE at > {now}");
        database.Execute($"UPDATE newcomers SET at = MIN(at - {shift}, {now}) WHERE at > {now}");
        database.Execute($"UPDATE clan_members SET joined = MIN(joined - {shift}, {now}) WHERE joined > {now}");
        database.Execute($"UPDATE friendships SET since = MIN(since - {shift}, {now}) WHERE since > {now}");
        database.Execute($"UPDATE bans SET created = MIN(created - {shift}, {now}), expires = expires - {shift} WHERE created > {now}");
        database.Execute($"UPDATE players SET online_until = {now} WHERE last_seen > {now}");
        database.Execute($"UPDATE players SET last_seen = MIN(last_seen - {shift}, {now}) WHERE last_seen > {now}");
    }
}
