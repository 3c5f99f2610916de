using System.Numerics;

namespace ZarnCharacter.Graph;

/// <remarks>What the character knows about its target.</remarks>
public sealed partial class State
{
    const float SightAllowance = 1f;

    /// <summary>Full angle, in degrees.</summary>
    public float FieldOfView = 200f;

    /// <summary>In meters.</summary>
    public float ViewDistance = 40f;

    SceneObject? target;
    public SceneObject? Target => target.Alive();
    public BaseActor? TargetActor { get; private set; }

    /// <summary>Last known position of the target.</summary>
    public Vector3 TargetPosition { get; private set; }

    public bool IsTargetVisible { get; private set; }
    public bool WasTargetLastSeenNearCover { get; private set; }

    /// <summary>Time since the target became visible, in seconds; 0 while it is hidden.</summary>
    public float TargetVisibleTime { get; private set; }

    /// <summary>Time since the target was last visible, in seconds; 0 while it is visible.</summary>
    public float TargetInvisibleTime { get; private set; }

    // Whether each event has been raised already. It is raised again only after the situation has changed.
    bool wasInvestigationTriggered;
    bool wasSearchTriggered;
    bool wasTargetTooClose;

    /// <summary>This character's own object if it has reported its target in this frame.</summary>
    public SceneObject? TargetSenderThisFrame;

    /// <summary>This character's own object if it reported its target in the last frame.</summary>
    public SceneObject? TargetSenderLastFrame;

    float targetSendTimer;

    public void SetTarget(SceneObject? thing) => SetTarget(thing, thing ? thing.Transform.Position : default, 0.1f);

    public void SetTargetAt(SceneObject? thing, Vector3 position) => SetTarget(thing, position, 0.01f);

    void SetTarget(SceneObject? thing, Vector3 position, float sameDistance)
    {
        var wasVisible = IsTargetVisible;
        if (thing && thing != Target)
        {
            target = thing;
            TargetActor = Actors.Get(thing);
            wasTargetTooClose = false;
            IsTargetVisible = false;
            Feed(AIEvent.NewTarget);
            wasVisible = true;
        }
        else if (!thing && Target)
        {
            target = null;
            TargetActor = null;
            wasTargetTooClose = false;
            IsTargetVisible = false;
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

    /// <summary>Sets the target's last known position without raising an event.</summary>
    internal void WriteTargetPosition(Vector3 position) => TargetPosition = position;

    public void UnsetTarget()
    {
        var had = target is not null;
        target = null;
        TargetActor = null;
        IsTargetVisible = false;
        WasTargetLastSeenNearCover = false;
        wasTargetTooClose = false;
        wasInvestigationTriggered = false;
        TargetVisibleTime = 0f;
        TargetInvisibleTime = 0f;
        if (had)
            Feed(AIEvent.NoTarget);
    }

    void ForgetTarget()
    {
        target = null;
        TargetActor = null;
        TargetSenderThisFrame = null;
        TargetSenderLastFrame = null;
        TargetPosition = default;
        IsTargetVisible = false;
        WasTargetLastSeenNearCover = false;
        wasTargetTooClose = false;
        wasInvestigationTriggered = false;
        wasSearchTriggered = false;
        TargetVisibleTime = 0f;
        TargetInvisibleTime = 0f;
        targetSendTimer = 0f;
    }

    /// <summary>Checks whether the target is in sight, and raises an event if that has changed.</summary>
    public void UpdateTargetVisibility(bool previousValue)
    {
        IsTargetVisible =
            Target is { } thing
            && IsInSight(
                TargetActor ? TargetActor.TopPosition : thing.Transform.Position + new Vector3(0f, ObjectHeight, 0f),
                ViewDistance,
                SightAllowance
            );
        if (IsTargetVisible == previousValue)
            return;
        if (Target)
            wasSearchTriggered = false;
        wasInvestigationTriggered = false;
        TargetVisibleTime = 0f;
        TargetInvisibleTime = 0f;
        if (!IsTargetVisible)
            WasTargetLastSeenNearCover =
                TargetActor is { Cover: not null } || AnyCoverHidingFromHere(TargetPosition, Brain?.CoverCheckRange ?? 0f);
        Feed(IsTargetVisible ? AIEvent.TargetVisible : AIEvent.TargetInvisible);
    }

    /// <summary>Whether there is cover near a position that could hide somebody from this character.</summary>
    internal bool AnyCoverHidingFromHere(Vector3 position, float radius)
    {
        var buffer = new CoverBuffer();
        foreach (var cover in CoverBuffer.Find(position, radius, buffer))
            if (!cover.IsInFront(Position))
                return true;
        return false;
    }

    /// <param name="allowance">Distance from the point, in meters, within which obstacles are ignored.</param>
    internal bool IsInSight(Vector3 point, float distance, float allowance) =>
        Actor is { } character && AIUtil.IsInSight(character, point, distance, FieldOfView, allowance);

    /// <param name="height">Height of the tested point above the object's position, in meters.</param>
    public bool isVisible(SceneObject? thing, float height) =>
        thing && (thing == Object || IsInSight(thing.Transform.Position + new Vector3(0f, height, 0f), ViewDistance, SightAllowance));

    /// <summary>Reports the target to friends. Returns false if there is no target or nobody to tell.</summary>
    /// <param name="distance">Has no effect: the brain's own communication distance applies.</param>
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
        {
            TargetSenderThisFrame = Object;
            targetSendTimer = 0f;
        }
        return isAnyTold;
    }
}
