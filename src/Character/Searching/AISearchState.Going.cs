using System.Numerics;

namespace ZarnCharacter;

/// <remarks>Going to a place and looking at it.</remarks>
public sealed partial class AISearchState
{
    const float AimDistance = 10f;
    const float FarAhead = 100f;

    /// <summary>Seconds for which the character looks at a place.</summary>
    const float LookSeconds = 0.6f;

    /// <summary>Maximum time to get to a place and look at it, in seconds.</summary>
    const float MaxSeconds = 25f;

    public bool shouldAim(BaseActor actor, float aimDistance) => Vector3.Distance(actor.Transform.Position, point.Position) <= aimDistance;

    public bool shouldMove(BaseActor actor, float distance, float verifyHeight) =>
        Vector3.Distance(actor.Transform.Position, point.Position) > distance
        || MathF.Abs(actor.Transform.Position.Y - point.Position.Y) > SameHeight
        || AIUtil.IsObstructed(actor.StandingTopPosition, point.Position + new Vector3(0f, verifyHeight, 0f), 0.4f);

    public bool shouldRun(Actor actor, float walkDistance) => actor.MovePathLength > walkDistance;

    /// <summary>Position to go to in order to see the place.</summary>
    public Vector3 Goal => hasApproached ? point.Position : point.ApproachPosition;

    public void walk(Actor actor) => actor.InputMoveTo(Goal, 0.5f);

    public void run(Actor actor) => actor.InputMoveTo(Goal, 1f);

    /// <summary>
    /// Aims at the place if it is visible or very near, otherwise in the direction of movement. Returns whether it aims at the place.
    /// </summary>
    public bool aim(Actor actor, float verifyHeight)
    {
        var target = point.Position + new Vector3(0f, verifyHeight, 0f);
        var distance = Vector3.Distance(actor.Transform.Position, point.Position);
        if (distance <= 1f || !AIUtil.IsObstructed(actor.StandingTopPosition, target, 0.2f))
        {
            actor.InputAim(target);
            return true;
        }
        actor.InputAim(actor.Transform.Position + actor.MoveDirection * distance + new Vector3(0f, verifyHeight, 0f));
        return false;
    }

    public void lookForward(Actor actor, float verifyHeight) =>
        actor.InputLook(actor.Transform.Position + actor.MoveDirection * FarAhead + new Vector3(0f, verifyHeight, 0f));

    /// <summary>Starts a new search at this position.</summary>
    public void Begin(Vector3 position)
    {
        startSearch();
        searchPosition = position;
        // The given position is the first place to look at.
        var first = addPoint(new() { Position = AIUtil.GetClosestStandablePosition(position) });
        foreach (var one in AllBlocks())
            if (one.Indices.IndexOf(first) is >= 0 and var at)
            {
                one.Investigate(at);
                break;
            }
        setPoint(first, 0f);
    }

    /// <summary>True while the character is on its way to a place.</summary>
    public bool IsGoing => hasPoint && shouldMoveNow.Value;

    public bool IsRunning => IsGoing && shouldRunNow.Value;
    public bool IsAiming => hasPoint && shouldAimNow.Value;

    /// <summary>Performs the search. Call this once per frame. Returns false when there is nothing left to look at.</summary>
    /// <param name="walkDistance">Distance to the place, in meters, above which the character runs.</param>
    public bool Step(Actor actor, float verifyHeight, float fieldOfView, float walkDistance)
    {
        if (!Decide(actor, verifyHeight, fieldOfView, walkDistance))
            return false;
        if (!hasPoint)
            return true;
        if (IsRunning)
            run(actor);
        else if (IsGoing)
            walk(actor);
        else
            actor.InputStopMoving();
        if (IsAiming)
            aim(actor, verifyHeight);
        else
            lookForward(actor, verifyHeight);
        return true;
    }

    /// <summary>Like <see cref="Step"/>, but only decides what to do.</summary>
    public bool Decide(Actor actor, float verifyHeight, float fieldOfView, float walkDistance)
    {
        if (!isSearching)
            return false;
        if (!hasPoint && !ChooseNext(actor, walkDistance))
            return isSearching = false;
        foreach (var one in blocks)
            if (Vector3.Distance(one.Center, actor.Transform.Position) < VerifyDistance + BlockCenterThreshold)
                glimpse(actor, one, VerifyDistance / 2f, verifyHeight, fieldOfView);
        glimpse(actor, block, VerifyDistance / 2f, verifyHeight, fieldOfView);
        PutAwayEmptyBlocks();

        var seen = canBeInvestigated(actor, point, investigationDistance(actor, point), verifyHeight, fieldOfView);
        lookAtPointTimer = seen ? lookAtPointTimer + Time.Delta : 0f;
        secondsToPoint += Time.Delta;
        if (lookAtPointTimer >= LookSeconds || secondsToPoint > MaxSeconds)
        {
            finishInvestigatingThePoint();
            return true;
        }
        if (!hasApproached && !shouldApproach(point))
            hasApproached = true;
        if (shouldMoveNow.Update(shouldMove(actor, seen ? AimDistance : NearFront, verifyHeight)))
            shouldRunNow.Update(shouldRun(actor, walkDistance));
        shouldAimNow.Update(shouldAim(actor, AimDistance));
        return true;
    }

    /// <summary>
    /// Chooses the next place to search, from the block that is nearest to the previous place. Returns false if none is left.
    /// </summary>
    bool ChooseNext(BaseActor actor, float walkDistance)
    {
        var next = default(SearchBlock);
        foreach (var one in AllBlocks())
            if (
                !one.Empty && (next is null || Vector3.Distance(one.Center, searchPosition) < Vector3.Distance(next.Center, searchPosition))
            )
                next = one;
        if (next is null || Vector3.Distance(next.Center, searchPosition) > MaxDistance || !findBestPoint(actor, next, out var best, out _))
            return false;
        var index = next.Indices[best];
        next.Investigate(best);
        PutAwayEmptyBlocks();
        setPoint(index, walkDistance);
        return true;
    }
}
