using System.Numerics;
using Jitter2.Collision.Shapes;

namespace ZarnEngine;

/// <summary>
/// A collider made of a mesh's exact triangles, or of its convex hull. Triggers and bodies moved by the simulation always get the hull.
/// </summary>
public sealed class MeshCollider : Collider
{
    Mesh? mesh;
    bool isConvex;

    /// <summary>Set this again after changing the vertices.</summary>
    public Mesh? Mesh
    {
        get => mesh;
        set
        {
            mesh = value;
            prepared = null;
            Reshape();
        }
    }

    public bool IsConvex
    {
        get => isConvex;
        set => Reshape(ref isConvex, value);
    }

    /// <summary>Triangles for the static world, kept until the mesh or its scale changes.</summary>
    [Runtime]
    (Mesh Mesh, Vector3 Scale, TriangleMesh Triangles)? prepared;

    /// <summary>Prepares the triangles now, on any thread, to save frame time when the collider is enabled.</summary>
    public void Prepare()
    {
        if (mesh && mesh.Vertices.Length > 0 && !isConvex && !IsTrigger)
            _ = TrianglesOf(mesh, Transform.LossyScale);
    }

    TriangleMesh TrianglesOf(Mesh mesh, Vector3 scale)
    {
        if (prepared is { } ready && ready.Mesh == mesh && ready.Scale == scale)
            return ready.Triangles;
        var triangles = ShapeFactory.Triangles(mesh, Vector3.Zero, Quaternion.Identity, scale);
        prepared = (mesh, scale, triangles);
        return triangles;
    }

    private protected override void BuildShapes(List<RigidBodyShape> into, Vector3 position, Quaternion rotation, Vector3 scale)
    {
        if (!mesh || mesh.Vertices.Length == 0)
            return;
        if (isConvex || IsTrigger || Owner is { IsKinematic: false })
            into.Add(ShapeFactory.Hull(this, mesh, position, rotation, scale));
        else if (Owner is null)
            ShapeFactory.AddTriangles(into, this, TrianglesOf(mesh, scale));
        else
            ShapeFactory.AddTriangles(into, this, ShapeFactory.Triangles(mesh, position, rotation, scale));
    }
}
