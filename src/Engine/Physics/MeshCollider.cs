using System.Numerics;
using Jitter2.Collision.Shapes;

namespace ZarnEngine;

/// <summary>Exact triangles for the static world, or a convex hull that can move. A moving body always gets the hull.</summary>
public sealed class MeshCollider : Collider
{
    Mesh? mesh;
    bool isConvex;

    /// <summary>Set it again after its vertices have changed.</summary>
    public Mesh? Mesh { get => mesh; set { mesh = value; Reshape(); } }
    public bool IsConvex { get => isConvex; set => Reshape(ref isConvex, value); }

    private protected override void BuildShapes(List<RigidBodyShape> into, Vector3 position, Quaternion rotation, Vector3 scale)
    {
        if (!mesh || mesh.Vertices.Length == 0) return;
        if (isConvex || IsTrigger || Owner is { IsKinematic: false }) into.Add(ShapeMaking.Hull(this, mesh, position, rotation, scale));
        else ShapeMaking.AddTriangles(into, this, mesh, position, rotation, scale);
    }
}
