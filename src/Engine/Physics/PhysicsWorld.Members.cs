namespace ZarnEngine;

/// <remarks>Adds and removes bodies and colliders, and tells the simulation what the game has changed.</remarks>
public sealed partial class PhysicsWorld
{
    readonly List<Collider> waiting = [];
    readonly List<Collider> triggers = [];
    long seenChange = -1;

    internal void Add(RigidBody body)
    {
        var simulated = body.Simulated = world.CreateRigidBody();
        simulated.Damping = (0f, 0f);
        simulated.BeginCollide += mixFriction;
        bodies.Add(body);
        body.EnterWorld();
        changedBodies.Add(body);
        RefreshCollidersOf(body);
    }

    internal void Remove(RigidBody body)
    {
        bodies.Remove(body);
        changedBodies.Remove(body);
        RefreshCollidersOf(body);
        for (var i = body.Colliders.Count - 1; i >= 0; i--)
            Unplace(body.Colliders[i]);
        body.LeaveWorld();
        world.Remove(body.Simulated!);
        body.Simulated = null;
    }

    /// <summary>
    /// Refreshes the colliders that may get a new owner: all those below the body in the hierarchy, and those that it has owned until now.
    /// </summary>
    void RefreshCollidersOf(RigidBody body)
    {
        foreach (var collider in body.SceneObject.GetComponentsInChildren<Collider>(includeInactive: true))
            Renew(collider);
        foreach (var collider in body.Colliders)
            Renew(collider);

        void Renew(Collider collider)
        {
            if (!collider.IsInWorld)
                return;
            collider.NeedsShapes = true;
            Refresh(collider);
        }
    }

    internal void Add(Collider collider)
    {
        collider.IsInWorld = collider.NeedsShapes = true;
        Refresh(collider);
    }

    internal void Remove(Collider collider)
    {
        collider.IsInWorld = false;
        Unplace(collider);
        Rules.Forget(collider);
    }

    internal void Refresh(Collider collider)
    {
        if (collider.IsWaiting)
            return;
        collider.IsWaiting = true;
        waiting.Add(collider);
    }

    /// <summary>Updates the simulation with the game's latest changes. Costs almost nothing if there are none.</summary>
    internal void FollowTransforms()
    {
        if (waiting.Count == 0 && changedBodies.Count == 0 && seenChange == Transform.LastWatchedChange)
            return;
        foreach (var body in bodies)
        {
            body.FollowTransform();
            foreach (var collider in body.Colliders)
                if (ChangeBelow(body, collider) is var change && change != collider.PlacedChange)
                    FollowChild(body, collider, change);
        }
        for (var i = 0; i < waiting.Count; i++)
        {
            var collider = waiting[i];
            collider.IsWaiting = false;
            if (collider.IsInWorld)
                Place(collider);
        }
        waiting.Clear();
        foreach (var body in changedBodies)
            body.MeasureColliders();
        changedBodies.Clear();
        seenChange = Transform.LastWatchedChange;
    }
}
