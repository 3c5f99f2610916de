using Jitter2.Collision;

namespace ZarnEngine;

/// <summary>Decides which colliders can touch, based on layers, excluded layers and ignored pairs.</summary>
sealed class CollisionRules(PhysicsWorld world) : IBroadPhaseFilter
{
    /// <summary>For each layer, the mask of the layers that it collides with.</summary>
    readonly int[] layers = [.. Enumerable.Repeat(Layers.All, 32)];

    readonly HashSet<(int, int)> ignoredPairs = [];

    /// <summary>Pairs of joined bodies that don't collide, with the number of joints between them.</summary>
    readonly Dictionary<(int, int), int> joinedBodies = [];

    public bool DoLayersCollide(int a, int b) => (layers[a] >> b & 1) != 0;

    public void SetLayersCollide(int a, int b, bool collide)
    {
        if (DoLayersCollide(a, b) == collide)
            return;
        if (collide)
        {
            layers[a] |= 1 << b;
            layers[b] |= 1 << a;
        }
        else
        {
            layers[a] &= ~(1 << b);
            layers[b] &= ~(1 << a);
        }
        world.WakeAll();
    }

    public bool IsIgnored(Collider a, Collider b) => a.HasIgnoredPairs && b.HasIgnoredPairs && ignoredPairs.Contains(Pair(a, b));

    public void Ignore(Collider a, Collider b, bool ignore)
    {
        if (ReferenceEquals(a, b) || !(ignore ? ignoredPairs.Add(Pair(a, b)) : ignoredPairs.Remove(Pair(a, b))))
            return;
        if (ignore)
            a.HasIgnoredPairs = b.HasIgnoredPairs = true;
        a.Owner?.WakeUp();
        b.Owner?.WakeUp();
    }

    public bool CanTouch(Collider a, Collider b)
    {
        var (layerA, layerB) = (a.SceneObject.Layer, b.SceneObject.Layer);
        return (layers[layerA] >> layerB & 1) != 0
            && (a.ExcludedLayers >> layerB & 1) == 0
            && (b.ExcludedLayers >> layerA & 1) == 0
            && !a.IsDestroyed
            && !b.IsDestroyed
            && !IsIgnored(a, b)
            && (joinedBodies.Count == 0 || a.Owner is null || b.Owner is null || !joinedBodies.ContainsKey(Pair(a.Owner, b.Owner)));
    }

    public void KeepApart(RigidBody a, RigidBody b, bool apart)
    {
        var count = joinedBodies.GetValueOrDefault(Pair(a, b)) + (apart ? 1 : -1);
        if (count > 0)
            joinedBodies[Pair(a, b)] = count;
        else
            joinedBodies.Remove(Pair(a, b));
    }

    public bool Filter(IDynamicTreeProxy a, IDynamicTreeProxy b)
    {
        if (a is not IColliderShape one || b is not IColliderShape other)
            return true;
        if (!CanTouch(one.Collider, other.Collider))
            return false;
        return !(a is SolidTriangle ground ? ground.IsBelow(b) : b is SolidTriangle below && below.IsBelow(a));
    }

    /// <summary>Drops the ignored pairs of a destroyed collider. A disabled one keeps them.</summary>
    public void Forget(Collider collider)
    {
        if (collider.IsDestroyed && collider.HasIgnoredPairs)
            ignoredPairs.RemoveWhere(p => p.Item1 == collider.Number || p.Item2 == collider.Number);
    }

    static (int, int) Pair(Component a, Component b) => a.Number < b.Number ? (a.Number, b.Number) : (b.Number, a.Number);
}
