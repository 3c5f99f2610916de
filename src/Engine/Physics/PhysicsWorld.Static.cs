using Jitter2.LinearMath;

namespace ZarnEngine;

/// <remarks>The static world, for finding out where characters can walk.</remarks>
public sealed partial class PhysicsWorld
{
    /// <summary>Raised when a solid static collider was placed, and before it is moved or removed.</summary>
    internal event Action<Collider, Bounds>? StaticChanged;

    void RaiseStaticChange(Collider collider)
    {
        StaticChange++;
        if (StaticChanged is not null && collider.IsSolid && collider.Shapes.Count > 0)
            StaticChanged(collider, collider.SimulatedBounds());
    }

    /// <summary>Gathers the static shapes in an area, on some layers.</summary>
    internal void GatherStatic(Bounds area, int layerMask, List<StaticShape> into)
    {
        FollowTransforms();
        near.Clear();
        world.DynamicTree.Query(near, new JBoundingBox(area.Min, area.Max));
        foreach (var proxy in near)
            if (
                proxy is IColliderShape { Collider: { Owner: null, Frame: { } frame } collider }
                && (layerMask & 1 << collider.SceneObject.Layer) != 0
            )
                into.Add(new((Jitter2.Collision.Shapes.RigidBodyShape)proxy, frame.Orientation, frame.Position));
        near.Clear();
    }
}
