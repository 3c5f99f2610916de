namespace ZarnServices;

/// <summary>Backs up the database once a day, in a quiet moment if there is one.</summary>
sealed class DailyCopy(DatabaseFile file)
{
    /// <summary>
    /// Maximum time to wait for a quiet moment. After that, the copy is made even if the service is busy, and calls have to wait for it.
    /// It's also the time until the next attempt if a copy has failed.
    /// </summary>
    static readonly TimeSpan MaxDelay = TimeSpan.FromHours(3);

    DateTime? dueSince;
    bool hasFailed;

    /// <summary>Called while no function is running.</summary>
    public void MakeIfDue(Database database, DateTime now, bool isQuiet)
    {
        if (file.HasCopyOf(now))
        {
            dueSince = null;
            hasFailed = false;
            return;
        }
        dueSince ??= now;
        // If the clock was wrong, dueSince may lie in the future. The absolute difference also ends such a wait.
        if ((!isQuiet || hasFailed) && (now - dueSince.Value).Duration() < MaxDelay)
            return;
        // After a failure, don't try again in every quiet moment: each attempt may fill the disk, and calls have to wait for it.
        hasFailed = !file.Copy(database, now);
        dueSince = now;
    }
}
