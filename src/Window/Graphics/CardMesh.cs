using ZarnEngine;

namespace ZarnWindow;

/// <summary>
/// A mesh on the graphics card. Each submesh has its own vertices there, split into parts that are small enough for 16-bit indices. If a
/// rigid mesh changes, its buffers are overwritten, and only replaced if they are too small.
/// </summary>
sealed class CardMesh : IDisposable
{
    const int MaxVertices = ushort.MaxValue + 1;

    // Shared buffers: only the window's thread packs meshes, one at a time.
    static PosedVertex[] corners = new PosedVertex[4096];
    static VertexLook[] looks = new VertexLook[4096];
    static ushort[] indices = new ushort[16384];
    static int[] cardIndices = new int[4096];
    static int vertexCount;
    static int indexCount;

    readonly List<MeshPart>[] submeshes;
    int version = -1;

    /// <summary>Null unless the mesh follows bones.</summary>
    PoseStream? pose;

    CardMesh(int submeshCount)
    {
        submeshes = new List<MeshPart>[submeshCount];
        for (var i = 0; i < submeshCount; i++)
            submeshes[i] = [];
    }

    public void Dispose()
    {
        foreach (var parts in submeshes)
        foreach (var part in parts)
            part.Dispose();
        pose?.Dispose();
    }

    public static bool IsUpToDate(Mesh mesh) => mesh.Uploaded is CardMesh card && card.version == mesh.Version;

    public static List<MeshPart> PartsOf(Mesh mesh, int submesh)
    {
        if (!IsUpToDate(mesh))
            Upload(mesh);
        var card = (CardMesh)mesh.Uploaded!;
        card.pose?.Refresh(mesh);
        return card.submeshes[submesh];
    }

    public static void Upload(Mesh mesh)
    {
        if (mesh.Uploaded is not CardMesh card || card.submeshes.Length != mesh.Submeshes.Length)
        {
            mesh.Uploaded?.Dispose();
            mesh.Uploaded = card = new CardMesh(mesh.Submeshes.Length);
        }
        card.version = mesh.Version;
        if (!mesh.PosedVertices.IsEmpty)
        {
            UploadSkinned(mesh, card);
            return;
        }
        if (cardIndices.Length < mesh.Vertices.Length)
            cardIndices = new int[mesh.Vertices.Length * 2];
        for (var i = 0; i < card.submeshes.Length; i++)
            Upload(mesh, mesh.Submeshes[i], card.submeshes[i]);
    }

    /// <summary>
    /// Uploads a mesh that follows bones. Its vertices keep their order on the card, so that a new pose can be copied as it is.
    /// </summary>
    static void UploadSkinned(Mesh mesh, CardMesh card)
    {
        if (mesh.Vertices.Length > MaxVertices)
            throw new NotSupportedException($"{mesh.Name} has too many corners to follow bones.");
        card.pose?.Dispose();
        card.pose = new(mesh.Vertices.Length);
        for (var i = 0; i < card.submeshes.Length; i++)
        {
            foreach (var part in card.submeshes[i])
                part.Dispose();
            card.submeshes[i].Clear();
            if (mesh.Submeshes[i].Length == 0)
                continue;
            Begin(mesh);
            for (var corner = 0; corner < mesh.Vertices.Length; corner++)
                AddVertex(mesh, corner);
            if (indices.Length < mesh.Submeshes[i].Length)
                indices = new ushort[mesh.Submeshes[i].Length * 2];
            foreach (var index in mesh.Submeshes[i])
                indices[indexCount++] = (ushort)index;
            Write(card.submeshes[i], 0, card.pose);
        }
    }

    static void Upload(Mesh mesh, int[] source, List<MeshPart> parts)
    {
        var used = 0;
        Begin(mesh);
        for (var i = 0; i + 2 < source.Length; i += 3)
        {
            if (vertexCount > MaxVertices - 3)
            {
                Write(parts, used++);
                Begin(mesh);
            }
            if (indexCount + 3 > indices.Length)
                Array.Resize(ref indices, indices.Length * 2);
            for (var corner = 0; corner < 3; corner++)
                indices[indexCount++] = AddVertex(mesh, source[i + corner]);
        }
        if (indexCount > 0)
            Write(parts, used++);
        for (var i = used; i < parts.Count; i++)
            parts[i].Dispose();
        parts.RemoveRange(used, parts.Count - used);
    }

    static void Begin(Mesh mesh)
    {
        vertexCount = indexCount = 0;
        cardIndices.AsSpan(0, mesh.Vertices.Length).Fill(-1);
    }

    static ushort AddVertex(Mesh mesh, int index)
    {
        if (cardIndices[index] >= 0)
            return (ushort)cardIndices[index];
        if (vertexCount == corners.Length)
        {
            Array.Resize(ref corners, vertexCount * 2);
            Array.Resize(ref looks, vertexCount * 2);
        }
        (corners[vertexCount], looks[vertexCount]) = (CornerOf(mesh, index), LookOf(mesh, index));
        cardIndices[index] = vertexCount;
        return (ushort)vertexCount++;
    }

    static PosedVertex CornerOf(Mesh mesh, int index)
    {
        var normal = index < mesh.Normals.Length ? mesh.Normals[index] * 127f : new(0f, 127f, 0f);
        return new()
        {
            Position = mesh.Vertices[index],
            NormalX = (sbyte)normal.X,
            NormalY = (sbyte)normal.Y,
            NormalZ = (sbyte)normal.Z,
            Passable = mesh.IsPassable(index) ? sbyte.MaxValue : (sbyte)0,
        };
    }

    static VertexLook LookOf(Mesh mesh, int index) =>
        new(
            index < mesh.TextureCoordinates.Length ? mesh.TextureCoordinates[index] : default,
            index < mesh.Colors.Length ? mesh.Colors[index].ToBytes() : uint.MaxValue
        );

    static void Write(List<MeshPart> parts, int partIndex, PoseStream? pose = null)
    {
        if (partIndex == parts.Count)
            parts.Add(new(vertexCount, indexCount, pose));
        else if (!parts[partIndex].Fits(vertexCount, indexCount))
        {
            // A mesh that has outgrown its part once will probably grow again, so leave room.
            parts[partIndex].Dispose();
            parts[partIndex] = new(vertexCount * 2, indexCount * 2, pose);
        }
        parts[partIndex].Write(corners.AsSpan(0, vertexCount), looks.AsSpan(0, vertexCount), indices.AsSpan(0, indexCount));
    }
}
