namespace Utilities;

public static partial class Utility
{
    /// <summary>Height, in meters, below which a renderer counts as painted on the ground.</summary>
    const float MaxFlatHeight = 0.001f;

    /// <summary>
    /// Applies a torque to a body as pairs of opposite forces around a point. Each force is half as strong as the torque's component, and
    /// acts one meter from the point along a world axis.
    /// </summary>
    public static void AddTorqueAtPosition(RigidBody rigid, Vector3 torque, Vector3 point, ForceMode mode = ForceMode.Force)
    {
        Pair(new(0f, 0f, 0.5f * torque.Y), -Vector3.UnitX);
        Pair(new(0f, 0f, 0.5f * torque.X), Vector3.UnitY);
        Pair(new(-0.5f * torque.Z, 0f, 0f), Vector3.UnitY);

        void Pair(Vector3 force, Vector3 offset)
        {
            rigid.AddForceAt(force, point + offset, mode);
            rigid.AddForceAt(-force, point - offset, mode);
        }
    }

    /// <summary>
    /// Returns the bounds of all renderers on the object and its children. Trails, particles, and anything painted flat on the ground are
    /// left out.
    /// </summary>
    public static Bounds GetObjectBounds(SceneObject target, bool keepRotation = false, bool keepScale = false)
    {
        var transform = target.Transform;
        var (rotation, scale) = (transform.Rotation, transform.LocalScale);
        if (!keepScale)
            transform.LocalScale = Vector3.One;
        if (!keepRotation)
            transform.Rotation = Quaternion.Identity;

        var bounds = default(Bounds);
        foreach (var renderer in target.GetComponentsInChildren<Renderer>())
        {
            if (renderer is TrailRenderer or ParticleSystem || renderer.LocalBounds.Size is { Y: < MaxFlatHeight, X: > 0f })
                continue;
            if (bounds.Size == Vector3.Zero)
                bounds = renderer.Bounds;
            else
                bounds.Encapsulate(renderer.Bounds);
        }

        if (!keepScale)
            transform.LocalScale = scale;
        if (!keepRotation)
            transform.Rotation = rotation;
        return bounds;
    }

    public static void Destroy(bool immediate, EngineObject? obj)
    {
        if (immediate)
            EngineObject.DestroyNow(obj);
        else
            EngineObject.Destroy(obj);
    }
}
