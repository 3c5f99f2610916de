using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>
/// A mesh on the graphics card. Each submesh has its own vertices there, in parts small enough for the 16-bit indices
/// of this library. A mesh that changes is written over the old one, without a new allocation while it fits.
/// </summary>
sealed unsafe class CardMesh : IDisposable
{
    const int MaxVertices = ushort.MaxValue + 1;

    [StructLayout(LayoutKind.Sequential, Pack = 1)]
    struct Vertex
    {
        public Vector3 Position;
        public Vector2 TexturePoint;
        public sbyte NormalX, NormalY, NormalZ, Unused;
        /// <summary>Four bytes, red first.</summary>
        public uint Color;
    }

    // Only the window's thread packs meshes, one at a time.
    static Vertex[] vertices = new Vertex[4096];
    static ushort[] indices = new ushort[16384];
    static int[] places = new int[4096];
    static int vertexCount, indexCount;

    readonly List<MeshPart>[] submeshes;
    int version = -1;
    /// <summary>Only of a mesh that follows bones.</summary>
    PoseStream? pose;

    CardMesh(int submeshCount)
    {
        submeshes = new List<MeshPart>[submeshCount];
        for (var i = 0; i < submeshCount; i++) submeshes[i] = [];
    }

    public void Dispose()
    {
        foreach (var parts in submeshes)
            foreach (var part in parts) part.Dispose();
        pose?.Dispose();
    }

    public static bool IsUpToDate(Mesh mesh) => mesh.Uploaded is CardMesh card && card.version == mesh.Version;

    public static List<MeshPart> PartsOf(Mesh mesh, int submesh)
    {
        if (!IsUpToDate(mesh)) Upload(mesh);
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
        if (!mesh.PosedCorners.IsEmpty)
        {
            UploadFollower(mesh, card);
            return;
        }
        if (places.Length < mesh.Vertices.Length) places = new int[mesh.Vertices.Length * 2];
        for (var i = 0; i < card.submeshes.Length; i++) Upload(mesh, mesh.Submeshes[i], card.submeshes[i]);
    }

    /// <summary>Its corners keep their order on the card, so that a new pose is copied there as it is.</summary>
    static void UploadFollower(Mesh mesh, CardMesh card)
    {
        if (mesh.Vertices.Length > MaxVertices) throw new NotSupportedException($"{mesh.Name} has too many corners to follow bones.");
        card.pose?.Dispose();
        card.pose = new(mesh.Vertices.Length);
        for (var i = 0; i < card.submeshes.Length; i++)
        {
            foreach (var part in card.submeshes[i]) part.Dispose();
            card.submeshes[i].Clear();
            if (mesh.Submeshes[i].Length == 0) continue;
            Begin(mesh);
            for (var corner = 0; corner < mesh.Vertices.Length; corner++) PlaceOf(mesh, corner);
            if (indices.Length < mesh.Submeshes[i].Length) indices = new ushort[mesh.Submeshes[i].Length * 2];
            foreach (var index in mesh.Submeshes[i]) indices[indexCount++] = (ushort)index;
            Write(card.submeshes[i], 0);
            card.pose.JoinTo(card.submeshes[i][0].Array);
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
            if (indexCount + 3 > indices.Length) Array.Resize(ref indices, indices.Length * 2);
            for (var corner = 0; corner < 3; corner++) indices[indexCount++] = PlaceOf(mesh, source[i + corner]);
        }
        if (indexCount > 0) Write(parts, used++);
        for (var i = used; i < parts.Count; i++) parts[i].Dispose();
        parts.RemoveRange(used, parts.Count - used);
    }

    static void Begin(Mesh mesh)
    {
        vertexCount = indexCount = 0;
        places.AsSpan(0, mesh.Vertices.Length).Fill(-1);
    }

    static ushort PlaceOf(Mesh mesh, int index)
    {
        if (places[index] >= 0) return (ushort)places[index];
        if (vertexCount == vertices.Length) Array.Resize(ref vertices, vertexCount * 2);
        vertices[vertexCount] = Pack(mesh, index);
        places[index] = vertexCount;
        return (ushort)vertexCount++;
    }

    static Vertex Pack(Mesh mesh, int index)
    {
        var normal = index < mesh.Normals.Length ? mesh.Normals[index] * 127f : new(0f, 127f, 0f);
        return new()
        {
            Position = mesh.Vertices[index],
            TexturePoint = index < mesh.TexturePoints.Length ? mesh.TexturePoints[index] : default,
            NormalX = (sbyte)normal.X, NormalY = (sbyte)normal.Y, NormalZ = (sbyte)normal.Z,
            Color = index < mesh.Colors.Length ? mesh.Colors[index].ToBytes() : uint.MaxValue,
        };
    }

    static void Write(List<MeshPart> parts, int place)
    {
        if (place == parts.Count || !parts[place].Fits(vertexCount, indexCount))
        {
            // A part that was too small once will be again: the next one gets room to grow.
            var isGrowing = place < parts.Count;
            var part = new MeshPart(isGrowing ? vertexCount * 2 : vertexCount, isGrowing ? indexCount * 2
                : indexCount, sizeof(Vertex), LayOut);
            if (isGrowing)
            {
                parts[place].Dispose();
                parts[place] = part;
            }
            else parts.Add(part);
        }
        fixed (Vertex* firstVertex = vertices)
        fixed (ushort* firstIndex = indices) parts[place].Write(firstVertex, vertexCount * sizeof(Vertex), firstIndex, indexCount);
    }

    static void LayOut()
    {
        VertexLayout.Set(0, 3, VertexLayout.Float, false, sizeof(Vertex), 0);
        VertexLayout.Set(1, 2, VertexLayout.Float, false, sizeof(Vertex), 12);
        VertexLayout.Set(2, 4, VertexLayout.SignedByte, true, sizeof(Vertex), 20);
        VertexLayout.Set(3, 4, VertexLayout.Byte, true, sizeof(Vertex), 24);
        PoseBuffer.Join();
    }
}
