namespace ZarnCharacter;

/// <summary>Calls for help when too few friends are around.</summary>
public sealed class AIBackupCall : AIBase
{
    public AICall Call;
    public bool OnlyCallInCover = true;

    /// <summary>With fewer friends in sight he calls; 0 never does.</summary>
    public int FriendCount;

    /// <summary>Seconds to the first look at who is there, of each look, and between two.</summary>
    public float FirstCheckDelay = 3f,
        CheckDuration = 2f,
        CheckSpacing = 10f;

    /// <summary>Calls in a level, by everybody together.</summary>
    public int MaxLevelCount = 6;

    static SceneObject? countedLevel;
    static int levelCount;

    [Runtime]
    readonly List<BaseActor> near = [],
        seen = [];

    [Runtime]
    bool isAlarmed,
        isCalling;

    [Runtime]
    float wait,
        lookLeft;

    public void OnAlarmed() => (isAlarmed, wait, lookLeft) = (true, FirstCheckDelay, CheckDuration);

    public void OnFoundFriend(BaseActor friend) => near.Add(friend);

    public void OnLostFriend(BaseActor friend) => near.Remove(friend);

    public void OnSeeActor(BaseActor actor) => seen.Add(actor);

    public void OnUnseeActor(BaseActor actor) => seen.Remove(actor);

    public void OnCallMade()
    {
        if (!isCalling)
            return;
        isCalling = false;
        Call.Make(SceneObject);
    }

    protected override void Think()
    {
        if (!isAlarmed || (wait -= Time.Delta) > 0f)
            return;
        if ((lookLeft -= Time.Delta) <= 0f)
            (wait, lookLeft) = (CheckSpacing, CheckDuration);
        else if (Friends < FriendCount && (!OnlyCallInCover || Figure.Cover) && TakeCall())
        {
            (wait, lookLeft, isCalling) = (CheckSpacing, CheckDuration, true);
            Message("ToMakeCall");
            Message("OnBackupCall");
        }
    }

    int Friends
    {
        get
        {
            var count = 0;
            foreach (var friend in near)
                if (friend && friend.IsAlive && seen.Contains(friend))
                    count++;
            return count;
        }
    }

    bool TakeCall()
    {
        if (!ReferenceEquals(countedLevel, Call.Target))
            (countedLevel, levelCount) = (Call.Target, 0);
        return levelCount++ < MaxLevelCount;
    }
}
