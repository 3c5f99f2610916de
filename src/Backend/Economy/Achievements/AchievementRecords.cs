namespace Nimbo;

public enum TasksState
{
    ALL,
    ACTIVE,
    COMPLETED,
}

public sealed class FunctionGetAchievementsRequest : FunctionBaseRequest
{
    public TasksState State;
}

public sealed class FunctionModifyAchievementPointsRequest : FunctionBaseRequest
{
    public string AchievementID = "";
    public int Points;
    public ModifyMethod Method;
}

public sealed class NimboGetAchievementsTableResult : NimboBaseResult
{
    public AchievementsData? AchievementsData;
}

public sealed class NimboModifyAchievementPointResult : NimboBaseResult
{
    public NimboTask? Achievement;
    public bool CompleteAchievement;
    public bool CompleteTier;
    public GrantRewardResult? ReceivedReward;
}

public sealed class NimboPickupAchievementRewardResult : NimboBaseResult
{
    public NimboTask? Achievement;
    public GrantRewardResult? ReceivedReward;
}

public sealed class NimboResetAchievementResult : NimboBaseResult
{
    public NimboTask? Achievement;
}

public sealed class NimboCompleteAchievementResult : NimboBaseResult
{
    public NimboTask? Achievement;
    public RewardObject? ReceivedReward;
}
