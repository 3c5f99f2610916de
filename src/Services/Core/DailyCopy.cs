namespace ZarnServices;

/// <summary>
/// Backs up the database once a day, in a quiet moment if there is one. That may take several seconds, so it happens on a thread of its own
/// while the service goes on working.
/// </summary>
sealed class DailyCopy(DatabaseFile file)
{
    /// <summary>
    /// Maximum time to wait for a quiet moment. After that, the copy is made even if the service is busy. It's also the time until the next
    /// attempt if a copy has failed.
    /// </summary>
    static readonly TimeSpan MaxDelay = TimeSpan.FromHours(3);

    static readonly TimeSpan StopTimeout = TimeSpan.FromSeconds(5);

    DateTime? dueSince;
    volatile bool hasFailed;
    Thread? copying;
    CancellationTokenSource cancel = new();

    public void MakeIfDue(DateTime now, bool isQuiet)
    {
        if (copying is { IsAlive: true })
            return;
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
        // After a failure, don't try again in every quiet moment: each attempt may fill the disk.
        dueSince = now;
        cancel = new();
        copying = new(() => hasFailed = !file.Copy(now, cancel.Token)) { IsBackground = true, Name = "Backup" };
        copying.Start();
    }

    /// <summary>Stops a copy that isn't complete, and deletes it.</summary>
    public void Cancel()
    {
        cancel.Cancel();
        copying?.Join(StopTimeout);
    }
}
