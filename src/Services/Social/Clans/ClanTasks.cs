using Nimbo;

namespace ZarnServices;

/// <summary>Tasks of a clan, which advance when its members play.</summary>
static class ClanTasks
{
    public static TaskBook<NimboClanTask> Open(PlayerCall call, string clan)
    {
        var rules = call.Content.ClanTasks;
        return new(
            new ClanTaskKeeper(call, clan),
            "tasks",
            (rules.Tasks ?? []).Take(rules.DailyTasksCount),
            rules.AutomaticReward,
            rules.UpdatePeriod
        );
    }

    /// <summary>
    /// Advances the tasks when a simulated member's statistic grows. What real players do is counted by <see cref="Goals"/>.
    /// </summary>
    public static void Count(PlayerCall call, string clan, string statistic, int points)
    {
        if (points <= 0 || call.Content.StatisticsOf.FirstOrDefault(deed => deed.Value.Contains(statistic)).Key is not { } deed)
            return;
        foreach (var goal in call.Content.GoalsOf.GetValueOrDefault(deed, []))
            if (call.Content.ClanTasks.Tasks?.Exists(task => task.ID == goal) == true)
                Open(call, clan).AddPoints(goal, points, ModifyMethod.ADD);
    }

    public static FunctionClanTasksResult Show(PlayerCall call, string clan) =>
        new() { Tasks = Open(call, clan).Tasks, NextResetDate = PlayerTime.OfAll(call).EndOf(call.Content.ClanTasks.UpdatePeriod) };
}
