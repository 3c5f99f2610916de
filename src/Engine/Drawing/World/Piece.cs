using System.Numerics;

namespace ZarnEngine;

/// <summary>One mesh in its place, before anybody asked who sees it.</summary>
struct Piece
{
    public Mesh Mesh;

    /// <summary>Who brings its corners to where the bones are, as soon as somebody sees it.</summary>
    public SkinnedMeshRenderer? Follower;
    public Material?[] Materials;
    public Matrix4x4 Pose;
    public Bounds Bounds;
    public int LayerBit;
    public bool CastsShadow;
    public bool IsUnseen;

    /// <summary>Drawn only from so far away; the squares of metres.</summary>
    public float SeenFromSquared,
        SeenToSquared;

    /// <summary>One of several levels of detail: all of them count their distance from the same place.</summary>
    public bool HasDetail;
    public Vector3 DetailAt;

    /// <param name="reach">Times the usual distances: a matter of quality.</param>
    /// <param name="farther">How many times farther away a thing with levels of detail shall count.</param>
    public readonly bool FitsFrom(Vector3 eye, float reach, float farther = 1f)
    {
        var away = HasDetail
            ? Vector3.DistanceSquared(DetailAt, eye) * (farther * farther)
            : Vector3.DistanceSquared(Bounds.ClosestPoint(eye), eye);
        away /= reach * reach;
        return away >= SeenFromSquared && away < SeenToSquared;
    }

    /// <summary>Its levels of detail begin three times farther away.</summary>
    public void CountNearer()
    {
        const float farther = 3f * 3f;
        (SeenFromSquared, SeenToSquared) = (SeenFromSquared * farther, SeenToSquared * farther);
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
