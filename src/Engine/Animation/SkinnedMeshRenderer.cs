using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Draws a mesh that follows bones. Its corners are worked out once a frame, and only when somebody sees it: the picture,
/// the mirror and the shadow share them.
/// </summary>
public sealed class SkinnedMeshRenderer : MeshRenderer
{
    /// <summary>Metres around the first bone that any pose stays within.</summary>
    const float Reach = 1.15f;

    /// <summary>Plain transforms, in the order in which the mesh names them. One that is missing leaves its part at rest.</summary>
    public Transform?[] Bones { get; set; } = [];

    [Runtime]
    float[] shapeWeights = [];

    [Runtime]
    Mesh? posed;

    [Runtime]
    Matrix4x4[] moves = [];

    [Runtime]
    Vector3[] shaped = [];

    [Runtime]
    Mesh? source;

    [Runtime]
    int frame = -1;

    [Runtime]
    bool hasNewFace = true;

    /// <summary>0..1, by the shape's place in the mesh's list; one that the mesh lacks is passed over.</summary>
    public void SetBlendShapeWeight(int shape, float weight)
    {
        if (Mesh?.Skin is not { } skin || (uint)shape >= (uint)skin.Shapes.Length)
            return;
        if (shapeWeights.Length < skin.Shapes.Length)
            Array.Resize(ref shapeWeights, skin.Shapes.Length);
        hasNewFace |= shapeWeights[shape] != weight;
        shapeWeights[shape] = weight;
    }

    /// <summary>Follows the bones of these names below a root; one that isn't found is left out.</summary>
    public void BindTo(Skeleton skeleton) => Bones = [.. Mesh?.Skin?.BoneNames.Select(skeleton.Find) ?? []];

    Transform? FirstBone => Bones.Length > 0 && Bones[0].Alive() is { } first ? first : null;

    public override Bounds Bounds => FirstBone is { } bone ? new(bone.Position, new(2f * Reach)) : base.Bounds;

    /// <summary>What is drawn in place of the mesh; its corners are right after <see cref="FollowBones"/>.</summary>
    internal Mesh Posed
    {
        get
        {
            if (posed is not null && ReferenceEquals(source, Mesh))
                return posed;
            source = Mesh;
            frame = -1;
            hasNewFace = true;
            return posed = new()
            {
                Name = source!.Name,
                Vertices = source.Vertices,
                TexturePoints = source.TexturePoints,
                Colors = source.Colors,
                Submeshes = source.Submeshes,
                Posed = new PosedCorner[source.Vertices.Length],
            };
        }
    }

    internal void FollowBones()
    {
        if (frame == Time.Frame || source?.Skin is not { } skin)
            return;
        frame = Time.Frame;
        if (!Matrix4x4.Invert(Transform.LocalToWorld, out var toOwn))
            return;
        var hasMoved = hasNewFace || moves.Length != skin.BoneNames.Length;
        if (moves.Length != skin.BoneNames.Length)
            moves = new Matrix4x4[skin.BoneNames.Length];
        for (var i = 0; i < moves.Length; i++)
        {
            var move =
                i < Bones.Length && Bones[i].Alive() is { } bone
                    ? Matrix4x4.CreateTranslation(-skin.BonePlaces[i]) * bone.LocalToWorld * toOwn
                    : Matrix4x4.Identity;
            hasMoved |= move != moves[i];
            moves[i] = move;
        }
        hasNewFace = false;
        if (!hasMoved)
            return; // Who stands still costs next to nothing.
        Skinning.Move(source, skin, Shaped(source, skin), moves, posed!.Posed!);
        posed.PoseVersion++;
    }

    /// <summary>The mesh's own corners while the face rests.</summary>
    Vector3[] Shaped(Mesh mesh, MeshSkin skin)
    {
        var isNeeded = false;
        foreach (var weight in shapeWeights)
            isNeeded |= weight != 0f;
        if (!isNeeded)
            return mesh.Vertices;
        if (shaped.Length != mesh.Vertices.Length)
            shaped = new Vector3[mesh.Vertices.Length];
        mesh.Vertices.CopyTo(shaped, 0);
        for (var s = 0; s < shapeWeights.Length && s < skin.Shapes.Length; s++)
        {
            if (shapeWeights[s] == 0f)
                continue;
            var (corners, by) = (skin.Shapes[s].Corners, skin.Shapes[s].Moves);
            for (var i = 0; i < corners.Length; i++)
                shaped[corners[i]] += by[i] * shapeWeights[s];
        }
        return shaped;
    }
}
