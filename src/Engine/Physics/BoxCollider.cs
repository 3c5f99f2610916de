using System.Numerics;
using Jitter2.Collision.Shapes;

namespace ZarnEngine;

public sealed class BoxCollider : Collider
{
    Vector3 center;
    Vector3 size = Vector3.One;

    public Vector3 Center
    {
        get => center;
        set => Reshape(ref center, value);
    }
    public Vector3 Size
    {
        get => size;
        set => Reshape(ref size, value);
    }

    private protected override void BuildShapes(List<RigidBodyShape> into, Vector3 position, Quaternion rotation, Vector3 scale) =>
        into.Add(ShapeFactory.Place(this, new BoxShape(ShapeFactory.EnsureThickness(size * scale)), center * scale, position, rotation));
}
