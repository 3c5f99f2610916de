namespace ZarnServices;

/// <summary>Backs up the database once a day, in a quiet moment if there is one.</summary>
sealed class DailyCopy(DatabaseFile file)
{
    /// <summary>Time that a busy service waits for a quiet moment. Then calls have to wait for the copy.</summary>
    static readonly TimeSpan MaxDelay = TimeSpan.FromHours(3);

    DateTime? dueSince;

    /// <summary>Called between two calls.</summary>
    public void MakeIfDue(Database database, DateTime now, bool isQuiet)
    {
        if (file.HasCopyOf(now))
        {
            dueSince = null;
            return;
        }
        dueSince ??= now;
        // The absolute difference also ends a wait that lies in the future, after the clock was wrong.
        if (!isQuiet && (now - dueSince.Value).Duration() < MaxDelay)
            return;
        file.Copy(database, now);
        // If it failed, a busy service tries again later.
        dueSince = now;
    }
}
