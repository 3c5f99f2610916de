using System.Numerics;

namespace ZarnCharacter.Graph;

/// <summary>What a character knows of the one that it is after.</summary>
public sealed partial class State
{
    const float SightAllowance = 1f;

    /// <summary>Degrees from edge to edge.</summary>
    public float FieldOfView = 200f;

    /// <summary>Metres.</summary>
    public float ViewDistance = 40f;
    SceneObject? target;
    public SceneObject? Target => target.Alive();
    public BaseActor? TargetActor { get; private set; }

    /// <summary>Where it was last seen or heard.</summary>
    public Vector3 TargetPosition { get; private set; }
    public bool IsTargetVisible { get; private set; }
    public bool WasTargetLastSeenNearCover { get; private set; }

    /// <summary>Seconds; only one of both runs.</summary>
    public float TargetVisibleTime { get; private set; }
    public float TargetInvisibleTime { get; private set; }

    // Each is told once until something new is known.
    bool wasInvestigationTriggered,
        wasSearchTriggered,
        wasTargetTooClose;

    /// <summary>Who reported the target: he needn't hear of it again.</summary>
    public SceneObject? TargetSenderThisFrame,
        TargetSenderLastFrame;
    float targetSendTimer;

    public void SetTarget(SceneObject? thing) => SetTarget(thing, thing ? thing.Transform.Position : default, 0.1f);

    public void SetTargetAt(SceneObject? thing, Vector3 position) => SetTarget(thing, position, 0.01f);

    void SetTarget(SceneObject? thing, Vector3 position, float sameDistance)
    {
        var wasVisible = IsTargetVisible;
        if (thing && thing != Target)
        {
            (target, TargetActor, wasTargetTooClose, IsTargetVisible) = (thing, Actors.Get(thing), false, false);
            Feed(AIEvent.NewTarget);
            wasVisible = true;
        }
        else if (!thing && Target)
        {
            (target, TargetActor, wasTargetTooClose, IsTargetVisible) = (null, null, false, false);
            Feed(AIEvent.NoTarget);
        }
        wasInvestigationTriggered = false;
        if (thing)
        {
            wasSearchTriggered = false;
            MoveTarget(position, sameDistance);
        }
        UpdateTargetVisibility(wasVisible);
        if (Brain is { TellFriendsAboutTarget: true })
            SpreadTargetToFriends(Brain.CommunicationDistance);
    }

    bool MoveTarget(Vector3 position, float sameDistance)
    {
        if (Vector3.Distance(position, TargetPosition) <= sameDistance)
            return false;
        Feed(AIEvent.NewTargetPosition);
        TargetPosition = position;
        return true;
    }

    public void SetTargetPosition(Vector3 position)
    {
        wasInvestigationTriggered = false;
        if (Target)
            wasSearchTriggered = false;
        if (MoveTarget(position, 0.01f))
            UpdateTargetVisibility(IsTargetVisible);
    }

    /// <summary>Without telling anybody.</summary>
    internal void WriteTargetPosition(Vector3 position) => TargetPosition = position;

    public void UnsetTarget()
    {
        var had = target is not null;
        (target, TargetActor) = (null, null);
        (IsTargetVisible, WasTargetLastSeenNearCover, wasTargetTooClose, wasInvestigationTriggered) = (false, false, false, false);
        (TargetVisibleTime, TargetInvisibleTime) = (0f, 0f);
        if (had)
            Feed(AIEvent.NoTarget);
    }

    void ForgetTarget()
    {
        (target, TargetActor, TargetSenderThisFrame, TargetSenderLastFrame, TargetPosition) = (null, null, null, null, default);
        (IsTargetVisible, WasTargetLastSeenNearCover, wasTargetTooClose) = (false, false, false);
        (wasInvestigationTriggered, wasSearchTriggered) = (false, false);
        (TargetVisibleTime, TargetInvisibleTime, targetSendTimer) = (0f, 0f, 0f);
    }

    /// <summary>Looks whether it is in sight, and tells when that has changed.</summary>
    public void UpdateTargetVisibility(bool previousValue)
    {
        IsTargetVisible =
            Target is { } thing
            && IsInSight(
                TargetActor ? TargetActor.TopPosition : thing.Transform.Position + new Vector3(0f, ThingHeight, 0f),
                ViewDistance,
                SightAllowance
            );
        if (IsTargetVisible == previousValue)
            return;
        if (Target)
            wasSearchTriggered = false;
        wasInvestigationTriggered = false;
        (TargetVisibleTime, TargetInvisibleTime) = (0f, 0f);
        if (!IsTargetVisible)
            WasTargetLastSeenNearCover =
                TargetActor is { Cover: not null } || AnyCoverHidingFromHere(TargetPosition, Brain?.CoverCheckRange ?? 0f);
        Feed(IsTargetVisible ? AIEvent.TargetVisible : AIEvent.TargetInvisible);
    }

    /// <summary>Somebody there could hide from here.</summary>
    internal bool AnyCoverHidingFromHere(Vector3 place, float radius)
    {
        var room = new CoverFinds();
        foreach (var cover in CoverFinds.At(place, radius, room))
            if (!cover.IsInFront(Position))
                return true;
        return false;
    }

    /// <param name="allowance">Metres before the point within which something may stand in the way.</param>
    internal bool IsInSight(Vector3 point, float distance, float allowance) =>
        Actor is { } character && AIUtil.IsInSight(character, point, distance, FieldOfView, allowance);

    /// <param name="height">Metres above the object's place.</param>
    public bool isVisible(SceneObject? thing, float height) =>
        thing && (thing == Object || IsInSight(thing.Transform.Position + new Vector3(0f, height, 0f), ViewDistance, SightAllowance));

    /// <summary>False when there is nobody to tell, or nothing. Friends are those within the graph's own distance.</summary>
    public bool SpreadTargetToFriends(float distance)
    {
        if (Target is not { } thing)
            return false;
        var isAnyTold = false;
        for (var i = 0; i < friendCount; i++)
        {
            var friend = friends[i];
            if (!friend || friend.SceneObject == TargetSenderLastFrame || friend.SceneObject == TargetSenderThisFrame)
                continue;
            isAnyTold = true;
            if (friend.State.Target != thing || !friend.State.IsTargetVisible)
                friend.State.Feed(
                    AIEvent.HearFriendTarget,
                    new Value(thing),
                    new Value(TargetPosition),
                    new(IsTargetVisible),
                    new Value(Object),
                    isHeard: false
                );
        }
        if (isAnyTold)
            (TargetSenderThisFrame, targetSendTimer) = (Object, 0f);
        return isAnyTold;
    }
}
