using System.Numerics;
using Jitter2.Collision.Shapes;

namespace ZarnEngine;

/// <summary>Always remains a sphere: of a non-uniform scale, the largest axis counts.</summary>
public sealed class SphereCollider : Collider
{
    Vector3 centre;
    float radius = 0.5f;

    public Vector3 Centre
    {
        get => centre;
        set => Reshape(ref centre, value);
    }
    public float Radius
    {
        get => radius;
        set => Reshape(ref radius, value);
    }

    private protected override void BuildShapes(List<RigidBodyShape> into, Vector3 position, Quaternion rotation, Vector3 scale)
    {
        var size = ShapeMaking.Thick(new(radius * MathF.Max(MathF.Max(MathF.Abs(scale.X), MathF.Abs(scale.Y)), MathF.Abs(scale.Z))));
        into.Add(ShapeMaking.Place(this, new SphereShape(size.X), centre * scale, position, rotation));
    }
}
