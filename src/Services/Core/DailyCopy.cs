namespace ZarnServices;

/// <summary>Backs up the database once a day, in a quiet moment if there is one.</summary>
sealed class DailyCopy(DatabaseFile file)
{
    /// <summary>
    /// Maximum time to wait for a quiet moment. After that, the copy is made even if the service is busy, and calls have to wait for it.
    /// </summary>
    static readonly TimeSpan MaxDelay = TimeSpan.FromHours(3);

    DateTime? dueSince;

    /// <summary>Called while no function is running.</summary>
    public void MakeIfDue(Database database, DateTime now, bool isQuiet)
    {
        if (file.HasCopyOf(now))
        {
            dueSince = null;
            return;
        }
        dueSince ??= now;
        // If the clock was wrong, dueSince may lie in the future. The absolute difference also ends such a wait.
        if (!isQuiet && (now - dueSince.Value).Duration() < MaxDelay)
            return;
        file.Copy(database, now);
        // If the copy failed, a busy service waits for MaxDelay again before the next attempt.
        dueSince = now;
    }
}
