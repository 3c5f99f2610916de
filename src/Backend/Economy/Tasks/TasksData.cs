namespace Nimbo;

/// <summary>A set of tasks, as the backend stores it.</summary>
public abstract class NimboTasksData<T>
    where T : NimboTask
{
    public bool AutomaticReward;
    public RewardDelivery? RewardDelivery;

    public abstract List<T>? GetTasks();

    /// <summary>Adds a task. The list must exist; <see cref="NewInstance"/> creates it.</summary>
    public abstract void Add(T task);

    public abstract void Remove(T task);
    public abstract List<T> NewInstance();

    protected static void Remove(List<T>? tasks, T task)
    {
        if (tasks?.Remove(task) == true)
            tasks.TrimExcess();
    }
}

public class NimboBaseTasksData<T> : NimboTasksData<T>
    where T : NimboTask
{
    public List<T>? Tasks;

    public override List<T>? GetTasks() => Tasks;

    public override void Add(T task) => Tasks!.Add(task);

    public override void Remove(T task) => Remove(Tasks, task);

    public override List<T> NewInstance() => Tasks = [];
}

public sealed class AchievementsData : NimboBaseTasksData<NimboTask>;

/// <summary>A pool that gives the player new tasks each day or week.</summary>
public sealed class ProfilePeriodTasksData : NimboTasksData<NimboProfileTask>
{
    public int DailyTasksCount;
    public DatePeriod UpdatePeriod;
    public List<NimboProfileTask>? Tasks;

    public override List<NimboProfileTask>? GetTasks() => Tasks;

    public override void Add(NimboProfileTask task) => Tasks!.Add(task);

    public override void Remove(NimboProfileTask task) => Remove(Tasks, task);

    public override List<NimboProfileTask> NewInstance() => Tasks = [];
}
