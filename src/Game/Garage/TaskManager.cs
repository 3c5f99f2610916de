using Nimbo;

namespace ZarnStudios;

/// <summary>Turns what the player does into progress on daily and weekly tasks.</summary>
public sealed class TaskManager : Component
{
    /// <summary>Each name is the ID of a daily or weekly task. Other code relies on the numbers, so add new tasks at the end.</summary>
    public enum Tasks
    {
        win2race = 0,
        complete2story = 1,
        parking3level = 2,
        drive5km = 3,
        play25min = 4,
        win15race = 5,
        beatpolice = 6,
        allparking = 7,
        drive25km = 8,
        play125min = 9,
    }

    const string WeeklyPool = "weeklytasks";

    public static TaskManager? Instance;

    /// <summary>End of the current week, or null until it is known.</summary>
    [Runtime]
    DateTime? weekEnd;

    protected override void OnCreated() => PersistentManager.Claim(ref Instance, this);

    protected override void OnEnabled() => Hear(Events.Task.TaskCompleted, TaskCompleted);

    protected override void OnStart() => _ = ReadWeekEnd();

    async Task ReadWeekEnd()
    {
        var week = await this.InsistQuietly<NimboGetTasksForProfileResult>(done =>
            NimboModule.Get<NimboProfileTasksModule>().GetTasksForProfile(WeeklyPool, done)
        );
        weekEnd = week?.ResetDate;
    }

    /// <summary>
    /// Returns the end of the week, or null until it is known. Asks the service again if the week has ended while playing.
    /// </summary>
    public async Task<DateTime?> FindWeekEnd()
    {
        if (weekEnd <= Game.Current.Clock.UtcNow)
            await ReadWeekEnd();
        return weekEnd;
    }

    /// <summary>
    /// Sends the progress together with the player's earnings, so it's counted exactly once even if the connection is lost.
    /// </summary>
    static void TaskCompleted(Tasks kind, int amount) =>
        NimboModule.Get<NimboEarningsModule>().Count(kind.ToString(), amount == 0 ? 1 : amount);
}
