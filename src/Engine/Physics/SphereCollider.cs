using System.Numerics;
using Jitter2.Collision.Shapes;

namespace ZarnEngine;

/// <summary>A sphere. A non-uniform scale doesn't deform it: the largest axis determines the radius.</summary>
public sealed class SphereCollider : Collider
{
    Vector3 center;
    float radius = 0.5f;

    public Vector3 Center
    {
        get => center;
        set => Reshape(ref center, value);
    }
    public float Radius
    {
        get => radius;
        set => Reshape(ref radius, value);
    }

    private protected override void BuildShapes(List<RigidBodyShape> into, Vector3 position, Quaternion rotation, Vector3 scale)
    {
        var size = ShapeFactory.EnsureThickness(
            new(radius * MathF.Max(MathF.Max(MathF.Abs(scale.X), MathF.Abs(scale.Y)), MathF.Abs(scale.Z)))
        );
        into.Add(ShapeFactory.Place(this, new SphereShape(size.X), center * scale, position, rotation));
    }
}
