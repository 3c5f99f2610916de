using System.Numerics;

namespace ZarnCharacter;

/// <summary>
/// A character's search for somebody: where it has looked, and where it looks next. Places close to each other form a block.
/// </summary>
public sealed partial class AISearchState : Component
{
    public const float CoverOffset = 2f;
    public const float BlockThreshold = 3f;
    public const float BlockCenterThreshold = 6f;
    public const float VerifyDistance = 16f;
    public const float MaxDistance = 10000f;

    /// <summary>Distance within which two places count as the same, in meters.</summary>
    const float SamePoint = 0.5f;

    [Runtime]
    SustainedBool shouldAimNow = new(0.2f);

    [Runtime]
    SustainedBool shouldMoveNow = new(0.15f);

    [Runtime]
    SustainedBool shouldRunNow = new(0.5f);

    [Runtime]
    bool hasSearchDirection;

    [Runtime]
    bool hasPoint;

    [Runtime]
    bool hasPreviousPoint;

    [Runtime]
    bool isSearching;

    [Runtime]
    bool hasApproached;

    [Runtime]
    Vector3 searchDirection;

    [Runtime]
    Vector3 searchPosition;

    [Runtime]
    int pointIndex;

    [Runtime]
    int previousPointIndex;

    [Runtime]
    SearchPoint point;

    [Runtime]
    float lookAtPointTimer;

    [Runtime]
    float timeOfReset;

    [Runtime]
    float secondsToPoint;

    [Runtime]
    readonly SearchPointData points = new();

    /// <summary>First block for points that are added during the search.</summary>
    [Runtime]
    readonly SearchBlock block;

    [Runtime]
    readonly SearchBlockCache blockCache;

    [Runtime]
    readonly List<SearchBlock> blocks = [];

    [Runtime]
    readonly List<SearchBlock> investigatedBlocks = [];

    [Runtime]
    readonly List<InvestigatedPoint> investigated = [];

    public AISearchState() => (block, blockCache) = (new(points), new(points));

    public bool IsSearching => isSearching;

    /// <summary>Place that the character is looking at or going to.</summary>
    public SearchPoint? Point => hasPoint ? point : null;

    /// <summary>Places that allies don't need to search again.</summary>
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

    /// <summary>Starts a search of the whole level.</summary>
    public void startSearch()
    {
        GlobalSearchCache.Update();
        ClearSearchHistory();
        isSearching = true;
        hasPoint = false;
        hasPreviousPoint = false;
        hasSearchDirection = false;
        GlobalSearchCache.GeneratedPoints.WriteTo(points);
        foreach (var generated in GlobalSearchCache.GeneratedBlocks)
        {
            var own = blockCache.Take();
            generated.WriteTo(own);
            blocks.Add(own);
        }
    }

    /// <summary>Adds a place that was found during the search. Returns its index.</summary>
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

    /// <summary>Excludes a place that another character has already searched.</summary>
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

    /// <summary>Leaves the current place to another character.</summary>
    public void SkipPoint() => hasPoint = false;

    public void finishInvestigatingThePoint()
    {
        if (!hasPoint)
            return;
        hasPoint = false;
        investigated.Add(new(point.Position, Time.Now));
    }
}
