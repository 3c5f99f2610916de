using System.Numerics;

namespace ZarnEngine;

/// <summary>A mesh with its pose, before culling.</summary>
struct Piece
{
    public Mesh Mesh;

    /// <summary>Renderer that skins the mesh once it is visible; null for a rigid mesh.</summary>
    public SkinnedMeshRenderer? Follower;

    public Material?[] Materials;
    public Matrix4x4 Pose;
    public Bounds Bounds;
    public int LayerBit;
    public bool CastsShadow;
    public bool IsUnseen;

    /// <summary>Minimum viewing distance, squared.</summary>
    public float SeenFromSquared;

    /// <summary>Maximum viewing distance, squared.</summary>
    public float SeenToSquared;

    /// <summary>Whether this is one of several levels of detail. All of them measure their distance from <see cref="DetailAt"/>.</summary>
    public bool HasDetail;

    public Vector3 DetailAt;

    /// <param name="reach">Factor of all viewing distances, set by the drawing quality.</param>
    /// <param name="farther">Factor of the distance to pieces with levels of detail.</param>
    public readonly bool FitsFrom(Vector3 eye, float reach, float farther = 1f)
    {
        var away = HasDetail
            ? Vector3.DistanceSquared(DetailAt, eye) * (farther * farther)
            : Vector3.DistanceSquared(Bounds.ClosestPoint(eye), eye);
        away /= reach * reach;
        return away >= SeenFromSquared && away < SeenToSquared;
    }

    /// <summary>Triples the distances at which the levels of detail change.</summary>
    public void CountNearer()
    {
        const float farther = 3f * 3f;
        SeenFromSquared = SeenFromSquared * farther;
        SeenToSquared = SeenToSquared * farther;
    }

    public static Piece Of(MeshRenderer renderer, Mesh mesh)
    {
        var pose = renderer.Transform.LocalToWorld;
        var follower = mesh.Skin is null ? null : renderer as SkinnedMeshRenderer;
        return new()
        {
            Mesh = follower is null ? mesh : follower.Posed,
            Follower = follower,
            Materials = renderer.WornMaterials,
            Pose = pose,
            Bounds = follower is null ? mesh.Bounds.Transformed(pose) : follower.Bounds,
            LayerBit = 1 << renderer.SceneObject.Layer,
            CastsShadow = renderer.CastsShadow,
            IsUnseen = renderer.OnlyCastsShadow,
            HasDetail = renderer.DetailOf,
            DetailAt = renderer.DetailOf ? renderer.DetailOf.Position : default,
            SeenFromSquared = renderer.SeenFrom * renderer.SeenFrom,
            SeenToSquared = renderer.SeenTo * renderer.SeenTo,
        };
    }
}
