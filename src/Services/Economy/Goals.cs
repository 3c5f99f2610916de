using Nimbo;

namespace ZarnServices;

/// <summary>
/// Advances everything that depends on what a player does: achievements, the tasks of the player and the clan, and the statistics of the
/// leaderboards.
/// </summary>
static class Goals
{
    /// <param name="taskOrCategory">A task's ID, or the category of an item that the player got.</param>
    public static void Count(PlayerCall call, string taskOrCategory, int points)
    {
        if (points > 0)
            CountedStatistics.Count(call, taskOrCategory, points);
        foreach (var goal in points > 0 ? call.Content.GoalsOf.GetValueOrDefault(taskOrCategory, []) : [])
        {
            if (call.Content.Achievements.Tasks?.Exists(task => task.ID == goal) == true)
                Add(AchievementFunctions.Of(call), goal, points);
            AddToTasks(call, goal, points);
            if (
                call.Content.ClanTasks.Tasks?.Exists(task => task.ID == goal) == true
                && new Clans(call).MembershipOf(call.Player) is { } member
            )
                Add(ClanTasks.Open(call, member.Clan), goal, points);
        }
    }

    /// <summary>Adds the points in every pool that contains the task.</summary>
    public static void AddToTasks(PlayerCall call, string task, int points)
    {
        foreach (var (id, pool) in call.Content.TaskPools)
            if (pool.Tasks?.Exists(one => one.ID == task) == true)
                Add(TaskPools.Open(call, id), task, points);
    }

    /// <summary>Adds the points, unless the goal is still locked by the level of the player or clan.</summary>
    static void Add<T>(TaskBook<T> book, string goal, int points)
        where T : NimboTask
    {
        if (book.Tasks.Exists(task => task.ID == goal && task.IsAvailable))
            book.AddPoints(goal, points, ModifyMethod.ADD);
    }
}
