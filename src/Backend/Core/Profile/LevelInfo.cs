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

    /// <summary>Experience since the current level was reached. At the highest level, it's the total.</summary>
    public int ExpOfCurrentLevel => ReachMaxLevel ? CurrentExp : CurrentExp - PrevLevelExp;

    /// <summary>Experience between the current level and the next one. 0 at the highest level.</summary>
    public int ExpStep => NextLevelExp - PrevLevelExp;

    /// <summary>Progress from the current level to the next one, 0 to 1.</summary>
    public float LevelProgress() => ExpStep <= 0 ? 1f : Math.Clamp((float)ExpOfCurrentLevel / ExpStep, 0f, 1f);

    public bool ReachMaxLevel => CurrentExp != 0 && CurrentExp >= NextLevelExp;

    /// <summary>The same progress as a text like "50/140". At the highest level, it shows only the player's experience.</summary>
    public string Progress => ReachMaxLevel ? ExpOfCurrentLevel.Localized() : $"{ExpOfCurrentLevel.Localized()}/{ExpStep.Localized()}";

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
