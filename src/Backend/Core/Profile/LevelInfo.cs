namespace Nimbo;

public enum NimboEntityType
{
    PLAYER,
    CHARACTER,
    CLAN,
    CUSTOM_ENTITY,
}

/// <summary>Level and experience of a player or clan, as calculated by the backend.</summary>
public class LevelInfo
{
    public string TargetID = "";
    public NimboEntityType Type;
    public int CurrentLevel;

    /// <summary>Total experience at which the current level starts.</summary>
    public int PrevLevelExp;

    /// <summary>Total experience needed for the next level.</summary>
    public int NextLevelExp;

    public int CurrentExp;
    public RewardObject? NextLevelReward;

    /// <summary>Progress from the current level to the next one, 0 to 1.</summary>
    public float LevelProgress()
    {
        var expRange = NextLevelExp - PrevLevelExp;
        return expRange <= 0 ? 1f : Math.Clamp((float)(CurrentExp - PrevLevelExp) / expRange, 0f, 1f);
    }

    public bool ReachMaxLevel => CurrentExp != 0 && CurrentExp >= NextLevelExp;

    /// <summary>A text like "350/500". At the highest level, it shows only the player's experience.</summary>
    public string Progress => ReachMaxLevel ? CurrentExp.Localized() : $"{CurrentExp.Localized()}/{NextLevelExp.Localized()}";

    public FunctionAddExpirienceResult ToAddExpResult(bool reachNewLevel, GrantRewardResult? newLevelReward) =>
        new()
        {
            TargetID = TargetID,
            Type = Type,
            CurrentLevel = CurrentLevel,
            PrevLevelExp = PrevLevelExp,
            NextLevelExp = NextLevelExp,
            CurrentExp = CurrentExp,
            NextLevelReward = NextLevelReward,
            NewLevelReached = reachNewLevel,
            NewLevelReward = newLevelReward,
        };
}

public sealed class FunctionAddExpirienceResult : LevelInfo
{
    public bool NewLevelReached;
    public GrantRewardResult? NewLevelReward;
}
