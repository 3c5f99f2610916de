namespace Nimbo;

public sealed class LevelDetail
{
    /// <summary>What the level needs in all.</summary>
    public int Expirience;
    public RewardObject? Reward;
}

/// <summary>The levels of players or clans, in order; row 0 is level 1.</summary>
public class LevelTable
{
    public static readonly float DefaultExpMultiply = 1f;

    public float? ExpMultiply;
    public RewardObject? RegistrationPrize;
    public List<LevelDetail>? Table = [];

    public float GetExpMultiply() => ExpMultiply ?? DefaultExpMultiply;

    public virtual void AddLevelDetail(LevelDetail level) => (Table ??= []).Add(level);

    /// <summary>An index past the end changes nothing.</summary>
    public virtual void RemoveLevelDetailAt(int index) => RemoveAt(Table, index);

    protected static void RemoveAt<T>(List<T>? list, int index)
    {
        if (list is null || index >= list.Count)
            return;
        list.RemoveAt(index);
        list.TrimExcess();
    }
}

/// <summary>Levels with what happens at each.</summary>
public abstract class LevelTable<TEvents> : LevelTable
    where TEvents : new()
{
    public TEvents? RegistrationEvents;
    public RewardDelivery? RewardDelivery;

    /// <summary>One for each row of the table.</summary>
    public List<TEvents>? LevelEvents;

    public override void AddLevelDetail(LevelDetail level)
    {
        base.AddLevelDetail(level);
        (LevelEvents ??= []).Add(new());
    }

    public override void RemoveLevelDetailAt(int index)
    {
        base.RemoveLevelDetailAt(index);
        RemoveAt(LevelEvents, index);
    }
}

public sealed class ProfileLevelTable : LevelTable<ProfileEventContainer>;

public sealed class ClanLevelTable : LevelTable<ClanEventContainer>;
