namespace Nimbo;

public sealed class FunctionProfileTasksRequest : FunctionBaseRequest
{
    public string TaskID = "";
    public string TasksPoolID = "";

    /// <summary>The player's offset from UTC, in milliseconds.</summary>
    public int TimeZone;
}

public sealed class FunctionModifyProfileTasksPointsRequest : FunctionBaseRequest
{
    public string TasksPoolID = "";
    public string TaskID = "";
    public int Points;
    public ModifyMethod Method;
    public int TimeZone;
}

public sealed class FunctionModifyProfileMultiplyTasksPointsRequest : FunctionBaseRequest
{
    public string TasksPoolID = "";

    /// <summary>Points by task ID.</summary>
    public Dictionary<string, int> ModifyPair = [];

    public ModifyMethod Method;
    public int TimeZone;
}

public sealed class FunctionTasksPoolResult
{
    public List<NimboProfileTask> Tasks = [];
}

public sealed class FunctionProfileTasksResult
{
    public List<NimboProfileTask> Tasks = [];
    public DateTime? NextResetDate;
}

public sealed class NimboGetTasksFromPoolResult : NimboBaseResult
{
    public List<NimboProfileTask> Tasks = [];
}

public sealed class NimboModifyProfileMultiplyTaskResult : NimboBaseResult
{
    public Dictionary<string, NimboModifyProfileTaskPointsResult> TasksResults = [];
}

/// <summary>IDs of all task pools.</summary>
public sealed class ProfileTasksData
{
    public const string ProfileTasksTitlePrefix = "PTP_";
    public const string ProfileTasksTablePrefix = "ptp";

    public List<string>? TasksList;

    public void AddNewID(string id) => (TasksList ??= []).Add(id);

    public void RemoveID(string id) => TasksList?.Remove(id);

    public bool IsEmpty() => TasksList is not { Count: > 0 };
}

/// <summary>IDs of a player's current tasks, by pool.</summary>
public sealed class ActiveProfileTasksPoolContainer
{
    public Dictionary<string, List<string>>? PoolStates;

    public List<string> GetSavedForPool(string poolID) => PoolStates?.GetValueOrDefault(poolID) ?? [];

    public void AddState(string poolID, List<string> tasksIDs) => (PoolStates ??= [])[poolID] = tasksIDs;
}
