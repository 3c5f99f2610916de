namespace Nimbo;

public sealed class LevelDetail
{
    /// <summary>Total experience needed for the level.</summary>
    public int Expirience;

    public RewardObject? Reward;
}

/// <summary>The levels of players or clans, in order. Row 0 is level 1.</summary>
public class LevelTable
{
    public static readonly float DefaultExpMultiply = 1f;

    public float? ExpMultiply;
    public RewardObject? RegistrationPrize;
    public List<LevelDetail>? Table = [];

    public float GetExpMultiply() => ExpMultiply ?? DefaultExpMultiply;

    public virtual void AddLevelDetail(LevelDetail level) => (Table ??= []).Add(level);

    /// <summary>Does nothing if the index is past the end.</summary>
    public virtual void RemoveLevelDetailAt(int index) => RemoveAt(Table, index);

    protected static void RemoveAt<T>(List<T>? list, int index)
    {
        if (list is null || index >= list.Count)
            return;
        list.RemoveAt(index);
        list.TrimExcess();
    }
}

/// <summary>A level table with events for each level.</summary>
public abstract class LevelTable<TEvents> : LevelTable
    where TEvents : new()
{
    public TEvents? RegistrationEvents;
    public RewardDelivery? RewardDelivery;

    /// <summary>One entry for each row of the table.</summary>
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
