namespace Nimbo;

/// <summary>When clan members get their rewards for clan tasks.</summary>
public enum TaskRewardBehavior
{
    FOR_EACH_TASK,
    WHEN_COMPLETE_ALL,
}

/// <summary>Clan tasks, and their settings on the backend.</summary>
public sealed class ClanTaskData : NimboTasksData<NimboClanTask>
{
    public const string ClanTasksTitlePrefix = "CTP_";
    public const string ClanTasksTablePrefix = "CTP";

    public int DailyTasksCount;
    public DatePeriod UpdatePeriod;
    public TaskRewardBehavior RewardBehavior;
    public List<NimboClanTask>? Tasks;

    public override List<NimboClanTask>? GetTasks() => Tasks;

    public override void Add(NimboClanTask task) => Tasks!.Add(task);

    public override void Remove(NimboClanTask task) => Remove(Tasks, task);

    public override List<NimboClanTask> NewInstance() => Tasks = [];
}
