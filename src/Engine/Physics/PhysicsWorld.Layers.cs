using System.Numerics;
using Jitter2.Collision;

namespace ZarnEngine;

/// <remarks>
/// Keeps the solid colliders by layer. Many rays look only for layers with very few shapes, such as the obstacles on a race track. Testing
/// these directly is faster than searching the tree, which includes all the ground along the ray.
/// </remarks>
public sealed partial class PhysicsWorld
{
    /// <summary>Number of shapes up to which testing each one is faster than searching the tree.</summary>
    const int FewShapes = 16;

    readonly HashSet<Collider>[] solids = [.. Enumerable.Range(0, 32).Select(static _ => new HashSet<Collider>())];
    readonly int[] shapesOnLayer = new int[32];

    void Register(Collider collider)
    {
        if (!collider.IsSolid)
            return;
        collider.PlacedLayer = collider.SceneObject.Layer;
        solids[collider.PlacedLayer].Add(collider);
        shapesOnLayer[collider.PlacedLayer] += collider.Shapes.Count;
    }

    void Unregister(Collider collider)
    {
        if (solids[collider.PlacedLayer].Remove(collider))
            shapesOnLayer[collider.PlacedLayer] -= collider.Shapes.Count;
    }

    /// <summary>Called when the collider's object has changed layers.</summary>
    internal void FollowLayer(Collider collider)
    {
        if (collider.Frame is null)
            return;
        Unregister(collider);
        Register(collider);
    }

    bool AreFew(int layerMask)
    {
        var shapes = 0;
        for (var layers = (uint)layerMask; layers != 0 && shapes <= FewShapes; layers &= layers - 1)
            shapes += shapesOnLayer[BitOperations.TrailingZeroCount(layers)];
        return shapes <= FewShapes;
    }

    void AddFew(List<IDynamicTreeProxy> shapes)
    {
        for (var layers = (uint)rayMask; layers != 0; layers &= layers - 1)
            foreach (var collider in solids[BitOperations.TrailingZeroCount(layers)])
            foreach (var shape in collider.Shapes)
                shapes.Add(shape);
    }

    /// <summary>Collects everything that the ray hits, in no particular order.</summary>
    void CollectFromFew(float maxDistance)
    {
        for (var layers = (uint)rayMask; layers != 0; layers &= layers - 1)
            foreach (var collider in solids[BitOperations.TrailingZeroCount(layers)])
            foreach (var shape in collider.Shapes)
                if (
                    shape.RayCast(rayOrigin, rayDirection, out var normal, out var distance)
                    && distance > 0f
                    && distance <= maxDistance
                    && normal.LengthSquared() > 0.5f
                    && !collider.IsDestroyed
                )
                    rayHits.Add(HitOf(shape, normal, distance));
    }
}
