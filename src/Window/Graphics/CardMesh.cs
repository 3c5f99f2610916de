using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>
/// A mesh on the graphics card. Each submesh has its own vertices there, in pieces small enough for the 16-bit indices
/// of this library.
/// </summary>
sealed unsafe class CardMesh
{
    const int MaxVertices = ushort.MaxValue + 1;

    [StructLayout(LayoutKind.Sequential, Pack = 1)]
    struct Vertex
    {
        public Vector3 Position;
        public Vector2 TexturePoint;
        public sbyte NormalX, NormalY, NormalZ, Unused;
        public byte R, G, B, A;
    }

    public readonly struct Part(uint array, uint vertices, uint indices, int indexCount)
    {
        public readonly uint Array = array, Vertices = vertices, Indices = indices;
        public readonly int IndexCount = indexCount;
    }

    readonly Part[][] submeshes;
    readonly int version;

    CardMesh(Mesh mesh)
    {
        version = mesh.Version;
        submeshes = [.. mesh.Submeshes.Select(indices => Upload(mesh, indices))];
    }

    ~CardMesh()
    {
        foreach (var part in submeshes.SelectMany(parts => parts))
        {
            CardMemory.FreeLater(CardMemory.Kind.VertexArray, part.Array);
            CardMemory.FreeLater(CardMemory.Kind.Buffer, part.Vertices);
            CardMemory.FreeLater(CardMemory.Kind.Buffer, part.Indices);
        }
    }

    public static ReadOnlySpan<Part> PartsOf(Mesh mesh, int submesh)
    {
        if (mesh.Uploaded is not CardMesh card || card.version != mesh.Version) mesh.Uploaded = card = new CardMesh(mesh);
        return submesh < card.submeshes.Length ? card.submeshes[submesh] : [];
    }

    static Part[] Upload(Mesh mesh, int[] indices)
    {
        var parts = new List<Part>();
        var vertices = new List<Vertex>();
        var local = new List<ushort>();
        var places = new int[mesh.Vertices.Length];
        Array.Fill(places, -1);
        for (var i = 0; i + 2 < indices.Length; i += 3)
        {
            if (vertices.Count > MaxVertices - 3)
            {
                parts.Add(Upload(vertices, local));
                vertices.Clear();
                local.Clear();
                Array.Fill(places, -1);
            }
            for (var corner = 0; corner < 3; corner++)
            {
                var index = indices[i + corner];
                if (places[index] < 0)
                {
                    places[index] = vertices.Count;
                    vertices.Add(Pack(mesh, index));
                }
                local.Add((ushort)places[index]);
            }
        }
        if (local.Count > 0) parts.Add(Upload(vertices, local));
        return [.. parts];
    }

    static Vertex Pack(Mesh mesh, int index)
    {
        var normal = index < mesh.Normals.Length ? mesh.Normals[index] * 127f : new(0f, 127f, 0f);
        var color = index < mesh.Colors.Length ? mesh.Colors[index] : Color.White;
        return new()
        {
            Position = mesh.Vertices[index],
            TexturePoint = index < mesh.TexturePoints.Length ? mesh.TexturePoints[index] : default,
            NormalX = (sbyte)normal.X, NormalY = (sbyte)normal.Y, NormalZ = (sbyte)normal.Z,
            R = Byte(color.R), G = Byte(color.G), B = Byte(color.B), A = Byte(color.A),
        };
    }

    static byte Byte(float part) => (byte)(Math.Clamp(part, 0f, 1f) * 255f + 0.5f);

    static Part Upload(List<Vertex> vertices, List<ushort> indices)
    {
        var array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        uint vertexBuffer, indexBuffer;
        fixed (Vertex* first = CollectionsMarshal.AsSpan(vertices)) vertexBuffer = Rlgl.LoadVertexBuffer(first, vertices.Count * sizeof(Vertex), false);
        fixed (ushort* first = CollectionsMarshal.AsSpan(indices)) indexBuffer = Rlgl.LoadVertexBufferElement(first, indices.Count * sizeof(ushort), false);
        VertexLayout.Set(0, 3, VertexLayout.Float, false, sizeof(Vertex), 0);
        VertexLayout.Set(1, 2, VertexLayout.Float, false, sizeof(Vertex), 12);
        VertexLayout.Set(2, 4, VertexLayout.SignedByte, true, sizeof(Vertex), 20);
        VertexLayout.Set(3, 4, VertexLayout.Byte, true, sizeof(Vertex), 24);
        Rlgl.DisableVertexArray();
        return new(array, vertexBuffer, indexBuffer, indices.Count);
    }
}
