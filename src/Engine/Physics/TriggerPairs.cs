using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;

namespace ZarnEngine;

/// <summary>
/// Keeps track of which colliders are inside which triggers. The simulation has no triggers, so a pair is tested here after each step in
/// which either of the two has moved.
/// </summary>
sealed class TriggerPairs(CollisionRules rules)
{
    struct Pair
    {
        public Collider Trigger;
        public Collider Other;
        public RigidBody? TriggerBody;
        public RigidBody? OtherBody;
        public int SeenStep;
    }

    static readonly Action<Component, Collider> Enter = static (component, other) => component.OnTriggerEnter(other);
    static readonly Action<Component, Collider> Exit = static (component, other) => component.OnTriggerExit(other);

    readonly Dictionary<(int, int), Pair> inside = [];
    readonly List<Pair> entered = [];
    readonly List<(int, int)> left = [];
    readonly List<Pair> leaving = [];
    int step;

    public void Update(List<Collider> triggers, List<RigidBody> bodies, PhysicsWorld world)
    {
        if (triggers.Count == 0 && inside.Count == 0)
            return;
        step++;
        foreach (var trigger in triggers)
        {
            if (trigger.IsMarker)
                continue;
            var hasMoved = HasMoved(trigger);
            if (hasMoved)
                trigger.TestedBounds = trigger.SimulatedBounds();
            foreach (var body in bodies)
                if ((hasMoved || body.HasMoved) && !ReferenceEquals(body, trigger.Owner) && body.Reaches(trigger.TestedBounds))
                    foreach (var collider in body.Colliders)
                        Test(trigger, collider);
            if (hasMoved && trigger.Owner is not null)
                world.TestStaticColliders(trigger, this);
        }

        foreach (var (key, pair) in inside)
            if (HasLeft(pair))
                left.Add(key);
        foreach (var key in left)
        {
            inside.Remove(key, out var pair);
            leaving.Add(pair);
        }

        foreach (var trigger in triggers)
            trigger.IsFresh = false;
        foreach (var body in bodies)
            body.ClearMoved();

        // The callbacks come last, because they may change anything.
        foreach (var pair in leaving)
            Notify(pair, Exit);
        foreach (var pair in entered)
            Notify(pair, Enter);
        left.Clear();
        leaving.Clear();
        entered.Clear();
    }

    static bool HasMoved(Collider collider) => collider.IsFresh || collider.Owner is { HasMoved: true };

    /// <summary>
    /// Returns whether the collider is no longer inside the trigger. If neither has moved, they weren't tested in this step and still
    /// overlap.
    /// </summary>
    bool HasLeft(in Pair pair)
    {
        if (pair.SeenStep == step)
            return false;
        if (!pair.Trigger.IsInWorld || !pair.Other.IsInWorld || !pair.Trigger.IsTrigger)
            return true;
        if (pair.Trigger.Owner is null && pair.Other.Owner is null)
            return true;
        return HasMoved(pair.Trigger) || pair.Other.Owner is { HasMoved: true };
    }

    void Test(Collider trigger, Collider other)
    {
        // If both colliders are triggers on bodies, each is tested against the other. Only the older one records the pair.
        if (other is { IsTrigger: true, IsMarker: false } && trigger.Owner is not null && other.Number < trigger.Number)
            return;
        other.FollowShapes();
        if (!trigger.TestedBounds.Intersects(other.SimulatedBounds()) || !rules.CanTouch(trigger, other) || !Overlap(trigger, other))
            return;
        RecordOverlap(trigger, other);
    }

    /// <summary>Records that the collider is inside the trigger during this step.</summary>
    public void RecordOverlap(Collider trigger, Collider other)
    {
        var key = (trigger.Number, other.Number);
        if (inside.TryGetValue(key, out var pair))
        {
            pair.SeenStep = step;
            inside[key] = pair;
            return;
        }
        pair = new()
        {
            Trigger = trigger,
            Other = other,
            TriggerBody = trigger.Owner,
            OtherBody = other.Owner,
            SeenStep = step,
        };
        inside.Add(key, pair);
        entered.Add(pair);
    }

    static bool Overlap(Collider a, Collider b)
    {
        foreach (var one in a.Shapes)
        foreach (var other in b.Shapes)
            if (
                NarrowPhase.Overlap<RigidBodyShape, RigidBodyShape>(
                    one,
                    other,
                    a.Frame!.Orientation,
                    b.Frame!.Orientation,
                    a.Frame.Position,
                    b.Frame.Position
                )
            )
                return true;
        return false;
    }

    static void Notify(in Pair pair, Action<Component, Collider> call)
    {
        PairCalls.Notify(pair.Trigger, pair.TriggerBody, pair.Other, call);
        PairCalls.Notify(pair.Other, pair.OtherBody, pair.Trigger, call);
    }
}
