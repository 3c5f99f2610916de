using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Draws a mesh that follows bones. Its vertices are calculated at most once per frame, for all views and shadows together, and only while
/// it's visible.
/// </summary>
public sealed class SkinnedMeshRenderer : MeshRenderer
{
    /// <summary>Maximum distance between the first bone and any vertex, in meters, whatever the pose.</summary>
    const float Reach = 1.15f;

    /// <summary>The bones, in the order in which the mesh names them. Vertices of a missing bone stay in the bind pose.</summary>
    public Transform?[] Bones { get; set; } = [];

    [Runtime]
    float[] shapeWeights = [];

    [Runtime]
    Mesh? posed;

    [Runtime]
    Matrix4x4[] boneTransforms = [];

    [Runtime]
    Vector3[] shapedVertices = [];

    [Runtime]
    Mesh? source;

    [Runtime]
    int frame = -1;

    [Runtime]
    bool hasNewFace = true;

    /// <summary>Sets the weight of a blend shape, 0 to 1, by its index in the mesh. Shapes that the mesh lacks are ignored.</summary>
    public void SetBlendShapeWeight(int shape, float weight)
    {
        if (Mesh?.Skin is not { } skin || (uint)shape >= (uint)skin.Shapes.Length)
            return;
        if (shapeWeights.Length < skin.Shapes.Length)
            Array.Resize(ref shapeWeights, skin.Shapes.Length);
        hasNewFace |= shapeWeights[shape] != weight;
        shapeWeights[shape] = weight;
    }

    /// <summary>Finds the mesh's bones in a skeleton, by their names.</summary>
    public void BindTo(Skeleton skeleton) => Bones = [.. Mesh?.Skin?.BoneNames.Select(skeleton.Find) ?? []];

    Transform? FirstBone => Bones.Length > 0 && Bones[0].Alive() is { } first ? first : null;

    public override Bounds Bounds => FirstBone is { } bone ? new(bone.Position, new(2f * Reach)) : base.Bounds;

    /// <summary>Mesh that is drawn in place of the original. Its vertices are up to date after <see cref="FollowBones"/>.</summary>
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
                TextureCoordinates = source.TextureCoordinates,
                Colors = source.Colors,
                Submeshes = source.Submeshes,
                Posed = new PosedVertex[source.Vertices.Length],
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
        var hasMoved = hasNewFace || boneTransforms.Length != skin.BoneNames.Length;
        if (boneTransforms.Length != skin.BoneNames.Length)
            boneTransforms = new Matrix4x4[skin.BoneNames.Length];
        for (var i = 0; i < boneTransforms.Length; i++)
        {
            var move =
                i < Bones.Length && Bones[i].Alive() is { } bone
                    ? Matrix4x4.CreateTranslation(-skin.BonePositions[i]) * bone.LocalToWorld * toOwn
                    : Matrix4x4.Identity;
            hasMoved |= move != boneTransforms[i];
            boneTransforms[i] = move;
        }
        hasNewFace = false;
        if (!hasMoved)
            return; // a body that doesn't move costs next to nothing
        Skinning.Move(source, skin, Shaped(source, skin), boneTransforms, posed!.Posed!);
        posed.PoseVersion++;
    }

    /// <summary>Returns the vertices with the blend shapes applied, or the mesh's own while the face is at rest.</summary>
    Vector3[] Shaped(Mesh mesh, MeshSkin skin)
    {
        var isNeeded = false;
        foreach (var weight in shapeWeights)
            isNeeded |= weight != 0f;
        if (!isNeeded)
            return mesh.Vertices;
        if (shapedVertices.Length != mesh.Vertices.Length)
            shapedVertices = new Vector3[mesh.Vertices.Length];
        mesh.Vertices.CopyTo(shapedVertices, 0);
        for (var s = 0; s < shapeWeights.Length && s < skin.Shapes.Length; s++)
        {
            if (shapeWeights[s] == 0f)
                continue;
            var (corners, by) = (skin.Shapes[s].Vertices, skin.Shapes[s].Offsets);
            for (var i = 0; i < corners.Length; i++)
                shapedVertices[corners[i]] += by[i] * shapeWeights[s];
        }
        return shapedVertices;
    }
}
