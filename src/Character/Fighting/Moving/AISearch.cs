using System.Numerics;

namespace ZarnCharacter;

/// <summary>Looks for somebody place by place. Friends within call share what they have seen, so each looks elsewhere.</summary>
public sealed class AISearch : AIBase
{
    /// <summary>Metres above a place that must be seen.</summary>
    public float VerifyHeight = 0.7f;
    /// <summary>Degrees.</summary>
    public float FieldOfView = 90f;
    /// <summary>Metres; what is farther is run to.</summary>
    public float WalkDistance = 8f;
    /// <summary>Seconds between two thoughts about it.</summary>
    const float Interval = 0.1f;
    const float Inspected = 0.5f;

    [Runtime] readonly List<AISearch> friends = [];
    [Runtime] AISearchState? search;
    [Runtime] bool isSearching;
    [Runtime] int told;

    /// <summary>What he looks at, or goes to.</summary>
    public SearchPoint? Point => isSearching ? search.Alive()?.Point : null;

    AISearchState State => search.Alive() ?? (search = GetComponent<AISearchState>() ?? SceneObject.AddComponent<AISearchState>());

    public void SearchCheck()
    {
        if (IsActiveAndEnabled) Message("SearchResponse");
    }

    public void ToSearch() => Begin(Transform.Position);
    public void ToSearchAt(SearchPoint point) => Begin(point.Position);

    void Begin(Vector3 place)
    {
        State.Begin(place);
        (isSearching, told) = (true, 0);
        // A group comes from one place: what the others look at is theirs.
        foreach (var friend in friends)
            if (friend && friend.Point is { } taken) State.considerPoint(new(taken.Position, Time.Now));
    }

    public void ToStopSearch()
    {
        if (!isSearching) return;
        isSearching = false;
        Message("ToStopMoving");
    }

    public void ToMarkPointInspected(Vector3 place) => search.Alive()?.MarkInvestigatedInRegion(place, Inspected);
    public void ToClearSearchHistory() => search.Alive()?.ClearSearchHistory();

    public void OnFoundFriend(BaseActor friend)
    {
        if (friend.GetComponent<AISearch>() is { } other && !friends.Contains(other)) friends.Add(other);
    }

    public void OnLostFriend(BaseActor friend) => friends.RemoveAll(one => !one || one.SceneObject == friend.SceneObject);

    public void OnPositionUnreachable(Vector3 place)
    {
        if (isSearching) State.finishInvestigatingThePoint();
    }

    protected override void Think()
    {
        if (!isSearching) return;
        if (!State.Decide(Figure, VerifyHeight, FieldOfView, WalkDistance))
        {
            isSearching = false;
            Message("OnFinishSearch");
            return;
        }
        ShareWhatWasSeen();
        if (State.Point is not { } point) return;
        if (State.IsGoing) Message(State.IsRunning ? "ToRunTo" : "ToWalkTo", State.Goal);
        else if (Figure.IsOnHisWay) Message("ToStopMoving");
        var place = point.Position + new Vector3(0f, VerifyHeight, 0f);
        if (State.IsAiming && !AIUtil.IsObstructed(Figure.StandingTopPosition, place, 0.2f))
        {
            Message("ToTurnAt", place);
            Message("ToSlowlyAimAt", place);
        }
        else Message("ToFaceWalkDirection");
    }

    void ShareWhatWasSeen()
    {
        var seen = State.Investigated;
        for (; told < seen.Count; told++)
        {
            Message("OnPointInvestigated", seen[told].Position);
            foreach (var friend in friends)
                if (friend && friend.isSearching) friend.State.considerPoint(seen[told]);
        }
    }
}
