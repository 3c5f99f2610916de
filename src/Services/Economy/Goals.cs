using Nimbo;

namespace ZarnServices;

/// <summary>Everything that grows with what the service hears of anyway: achievements, the pass's tasks, those of the clan, and the
/// numbers of the leaderboards.</summary>
static class Goals
{
    /// <param name="deed">A task's id, or the category of a thing that the player got.</param>
    public static void Count(PlayerCall call, string deed, int points)
    {
        if (points > 0)
            CountedStatistics.Count(call, deed, points);
        foreach (var goal in points > 0 ? call.Content.GoalsOf.GetValueOrDefault(deed, []) : [])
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

    /// <summary>Whatever pool the task is in.</summary>
    public static void AddToTasks(PlayerCall call, string task, int points)
    {
        foreach (var (id, pool) in call.Content.TaskPools)
            if (pool.Tasks?.Exists(one => one.ID == task) == true)
                Add(TaskPools.Open(call, id), task, points);
    }

    /// <summary>A goal that the player's level keeps closed doesn't grow yet.</summary>
    static void Add<T>(TaskBook<T> book, string goal, int points)
        where T : NimboTask
    {
        if (book.Tasks.Exists(task => task.ID == goal && task.IsAvailable))
            book.AddPoints(goal, points, ModifyMethod.ADD);
    }
}
