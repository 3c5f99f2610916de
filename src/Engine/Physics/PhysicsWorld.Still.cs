using Jitter2.LinearMath;

namespace ZarnEngine;

/// <summary>What stands still, for those who work out where one can walk.</summary>
public sealed partial class PhysicsWorld
{
    /// <summary>Something solid that stands still has come here, or goes.</summary>
    internal event Action<Collider, Bounds>? StillChanged;

    void TellStillChange(Collider collider)
    {
        StillChange++;
        if (StillChanged is not null && collider.IsSolid && collider.Shapes.Count > 0)
            StillChanged(collider, collider.SimulatedBounds());
    }

    /// <summary>The pieces that lie in a box, on some layers.</summary>
    internal void GatherStill(Bounds area, int layerMask, List<StillPiece> into)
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
