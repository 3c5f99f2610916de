using System.Numerics;

namespace ZarnCharacter;

/// <summary>
/// Somebody's search: where he has looked, and where he looks next. He goes from block to block, and along a cover from place to
/// place.
/// </summary>
public sealed partial class AISearchState : Component
{
    public const float CoverOffset = 2f,
        BlockThreshold = 3f,
        BlockCenterThreshold = 6f,
        VerifyDistance = 16f,
        MaxDistance = 10000f;

    /// <summary>Metres within which two places are the same.</summary>
    const float SamePoint = 0.5f;

    [Runtime]
    SustainedBool shouldAimNow = new(0.2f),
        shouldMoveNow = new(0.15f),
        shouldRunNow = new(0.5f);

    [Runtime]
    bool hasSearchDirection,
        hasPoint,
        hasPreviousPoint,
        isSearching,
        hasApproached;

    [Runtime]
    Vector3 searchDirection,
        searchPosition;

    [Runtime]
    int pointIndex,
        previousPointIndex;

    [Runtime]
    SearchPoint point;

    [Runtime]
    float lookAtPointTimer,
        timeOfReset,
        waitOnTheWay;

    [Runtime]
    readonly SearchPointData points = new();

    /// <summary>Holds the points that lie by themselves.</summary>
    [Runtime]
    readonly SearchBlock block;

    [Runtime]
    readonly SearchBlockCache blockCache;

    [Runtime]
    readonly List<SearchBlock> blocks = [],
        investigatedBlocks = [];

    [Runtime]
    readonly List<InvestigatedPoint> investigated = [];

    public AISearchState() => (block, blockCache) = (new(points), new(points));

    public bool IsSearching => isSearching;

    /// <summary>What he looks at now.</summary>
    public SearchPoint? Point => hasPoint ? point : null;

    /// <summary>For friends, who needn't look there again.</summary>
    public IReadOnlyList<InvestigatedPoint> Investigated => investigated;

    public void ClearSearchHistory()
    {
        timeOfReset = Time.Now;
        investigated.Clear();
        GiveBack(blocks);
        GiveBack(investigatedBlocks);
        block.Clear();
    }

    void GiveBack(List<SearchBlock> list)
    {
        foreach (var one in list)
            blockCache.Give(one);
        list.Clear();
    }

    public void MarkInvestigatedInRegion(Vector3 position, float radius)
    {
        foreach (var one in AllBlocks())
            for (var i = one.Count - 1; i >= 0; i--)
                if (Vector3.Distance(one.Get(i).Position, position) <= radius)
                    one.Investigate(i);
        PutAwayEmptyBlocks();
    }

    IEnumerable<SearchBlock> AllBlocks()
    {
        yield return block;
        foreach (var one in blocks)
            yield return one;
    }

    void PutAwayEmptyBlocks()
    {
        for (var i = blocks.Count - 1; i >= 0; i--)
            if (blocks[i].Empty)
            {
                investigatedBlocks.Add(blocks[i]);
                blocks.RemoveAt(i);
            }
    }

    /// <summary>Everything in the level is still to be looked at.</summary>
    public void startSearch()
    {
        GlobalSearchCache.Update();
        ClearSearchHistory();
        (isSearching, hasPoint, hasPreviousPoint, hasSearchDirection) = (true, false, false, false);
        GlobalSearchCache.GeneratedPoints.WriteTo(points);
        foreach (var generated in GlobalSearchCache.GeneratedBlocks)
        {
            var own = blockCache.Take();
            generated.WriteTo(own);
            blocks.Add(own);
        }
    }

    /// <summary>A place that was found on the way.</summary>
    public int addPoint(SearchPoint found)
    {
        if (found.Visibility <= 0f)
            found.Visibility = GetComponent<Actor>() is { } actor ? actor.GetViewDistance(VerifyDistance, isAlerted: true) : VerifyDistance;
        var index = points.Add(found);
        if (block.Empty || block.IsClose(found.Position, BlockThreshold))
            block.Add(index);
        else if (blocks.Find(one => one.IsClose(found.Position, BlockThreshold)) is { } near)
            near.Add(index);
        else
        {
            var fresh = blockCache.Take();
            fresh.Add(index);
            blocks.Add(fresh);
        }
        return index;
    }

    /// <summary>Somebody else has looked there.</summary>
    public void considerPoint(InvestigatedPoint other)
    {
        if (other.Time < timeOfReset)
            return;
        if (hasPoint && Vector3.Distance(point.Position, other.Position) < SamePoint)
        {
            finishInvestigatingThePoint();
            return;
        }
        foreach (var one in AllBlocks())
            for (var i = 0; i < one.Count; i++)
            {
                if (Vector3.Distance(one.Get(i).Position, other.Position) >= SamePoint)
                    continue;
                one.Investigate(i);
                PutAwayEmptyBlocks();
                return;
            }
    }

    /// <summary>Leaves it to somebody else.</summary>
    public void SkipPoint() => hasPoint = false;

    public void finishInvestigatingThePoint()
    {
        if (!hasPoint)
            return;
        hasPoint = false;
        investigated.Add(new(point.Position, Time.Now));
    }
}
