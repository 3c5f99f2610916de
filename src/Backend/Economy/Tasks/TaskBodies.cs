namespace Nimbo;

// Responses that contain tasks, and results of the task modules.

public sealed class FunctionTasksResult<T>
    where T : NimboTask
{
    public List<T> Tasks = [];
    public Dictionary<string, BaseTaskState>? TasksStates;
    public int EntityLevel;
    public bool AutoReward;
}

public sealed class FunctionModifyTaskResult<T>
    where T : NimboTask
{
    public T? Task;
    public bool CompleteTask;
    public bool CompleteTier;

    /// <summary>Null if no reward was granted.</summary>
    public GrantRewardResult? RewardResult;
}

public sealed class FunctionModifyMultiplyTaskResult<T>
    where T : NimboTask
{
    public Dictionary<string, FunctionModifyTaskResult<T>> TasksResults = [];
}

public sealed class NimboGetTasksForProfileResult : NimboBaseResult
{
    public List<NimboProfileTask> Tasks = [];
    public DateTime? ResetDate;
}

public sealed class NimboModifyProfileTaskPointsResult : NimboBaseResult
{
    public NimboProfileTask? Task;
    public bool CompleteTask;
    public bool CompleteTier;
    public GrantRewardResult? ReceivedReward;

    internal void Read(FunctionModifyTaskResult<NimboProfileTask> answer)
    {
        Task = answer.Task;
        CompleteTask = answer.CompleteTask;
        CompleteTier = answer.CompleteTier;
        ReceivedReward = answer.RewardResult;
    }
}

// Requests and results for the tasks of any entity, such as a player or a clan.

public sealed class FunctionModifyTaskPointsRequest
{
    public string EntityID = "";
    public NimboEntityType EntityType;
    public ModifyMethod ModifyMethod;
    public int Points;
    public string TaskID = "";
    public string TasksTitleID = "";
    public string TasksEntityTitleID = "";
}

public sealed class FunctionModifyMultiplyTaskPointsRequest
{
    public string EntityID = "";
    public NimboEntityType EntityType;
    public ModifyMethod ModifyMethod;
    public Dictionary<string, int> ModifyPair = [];
    public string TasksTitleID = "";
    public string TasksEntityTitleID = "";
}

public sealed class NimboModifyTaskPointsResult : NimboBaseResult
{
    public NimboTask? Task;
    public bool CompleteTask;
    public bool CompleteTier;
    public GrantRewardResult? ReceivedReward;
}
