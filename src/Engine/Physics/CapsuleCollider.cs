using System.Numerics;
using Jitter2.Collision.Shapes;

namespace ZarnEngine;

public sealed class CapsuleCollider : Collider
{
    Vector3 center;
    float radius = 0.5f;
    float height = 2f;
    int direction = 1;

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

    /// <summary>Total length, including the caps.</summary>
    public float Height
    {
        get => height;
        set => Reshape(ref height, value);
    }

    /// <summary>Axis of the capsule: 0 is x, 1 is y, 2 is z.</summary>
    public int Direction
    {
        get => direction;
        set => Reshape(ref direction, value);
    }

    private protected override void BuildShapes(List<RigidBodyShape> into, Vector3 position, Quaternion rotation, Vector3 scale)
    {
        scale = Vector3.Abs(scale);
        var (along, across) = direction switch
        {
            0 => (scale.X, MathF.Max(scale.Y, scale.Z)),
            1 => (scale.Y, MathF.Max(scale.X, scale.Z)),
            _ => (scale.Z, MathF.Max(scale.X, scale.Y)),
        };
        var thickness = ShapeFactory.EnsureThickness(new(radius * across)).X;
        var shape = new CapsuleShape(thickness, MathF.Max(height * along - 2f * thickness, 0f));
        var upright = direction switch
        {
            0 => Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 2f),
            1 => Quaternion.Identity,
            _ => Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI / 2f),
        };
        into.Add(ShapeFactory.Place(this, shape, center * scale, position, rotation, upright));
    }
}
