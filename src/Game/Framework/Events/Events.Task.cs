namespace ZarnStudios;

public static partial class Events
{
    /// <summary>Progress of daily and weekly tasks.</summary>
    public static class Task
    {
        /// <summary>Add progress to a daily or weekly task (task, amount).</summary>
        public static Event<TaskManager.Tasks, int> TaskCompleted = new(nameof(TaskCompleted));
    }
}
