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
    /// <summary>Drawn only while that place is so far from the camera; the squares of metres.</summary>
    public bool HasDetail;
    public Vector3 DetailAt;
    public float SeenFromSquared, SeenToSquared;

    /// <param name="farther">How many times farther away than it is it shall count.</param>
    public readonly bool FitsFrom(Vector3 eye, float farther = 1f) =>
        !HasDetail || Vector3.DistanceSquared(DetailAt, eye) * (farther * farther) is var away && away >= SeenFromSquared && away < SeenToSquared;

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
            HasDetail = renderer.DetailOf,
            DetailAt = renderer.DetailOf ? renderer.DetailOf.Position : default,
            SeenFromSquared = renderer.SeenFrom * renderer.SeenFrom,
            SeenToSquared = renderer.SeenTo * renderer.SeenTo,
        };
    }
}
