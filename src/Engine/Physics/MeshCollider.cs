namespace ZarnEngine;

/// <summary>Exact triangles for the static world, or a convex hull that can move.</summary>
public sealed class MeshCollider : Collider
{
    public Mesh? Mesh { get; set; }
    public bool IsConvex { get; set; }
}
