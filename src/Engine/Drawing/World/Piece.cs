using System.Numerics;

namespace ZarnEngine;

/// <summary>One mesh in its place, before anybody asked who sees it.</summary>
struct Piece
{
    public Mesh Mesh;
    public Material?[] Materials;
    public Matrix4x4 Pose;
    public Bounds Bounds;
    public int LayerBit;
    public bool CastsShadow;

    public static Piece Of(MeshRenderer renderer, Mesh mesh)
    {
        var pose = renderer.Transform.LocalToWorld;
        return new()
        {
            Mesh = mesh,
            Materials = renderer.SharedMaterials,
            Pose = pose,
            Bounds = mesh.Bounds.Transformed(pose),
            LayerBit = 1 << renderer.SceneObject.Layer,
            CastsShadow = renderer.CastsShadow,
        };
    }
}
