using System.Numerics;
using Jitter2.Collision;

namespace ZarnEngine;

/// <summary>
/// Solid colliders by layer. Many rays ask for layers on which next to nothing lies (obstacles on a race's road): those few
/// things are asked at once, while the tree would lead through all the ground that the ray passes.
/// </summary>
public sealed partial class PhysicsWorld
{
    /// <summary>Shapes up to which asking each is faster than the tree.</summary>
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

    /// <summary>Its object has changed layers.</summary>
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

    /// <summary>All that the ray meets, one after the other, in no order.</summary>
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
