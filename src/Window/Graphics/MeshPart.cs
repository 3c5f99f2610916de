using Raylib_cs;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>
/// Buffers for a part of a mesh on the graphics card. Positions and normals have their own buffer, because they change in meshes that
/// follow bones. Rigid meshes use the same layout, because graphics drivers would rebuild each shader program for a second one.
/// </summary>
sealed unsafe class MeshPart : IDisposable
{
    /// <summary>Buffer with positions and normals. 0 if they come from a pose.</summary>
    readonly uint corners;

    readonly uint looks;
    readonly uint indices;
    readonly int vertexCapacity;
    readonly int indexCapacity;

    public MeshPart(int vertexCapacity, int indexCapacity, PoseStream? pose)
    {
        this.vertexCapacity = vertexCapacity;
        this.indexCapacity = indexCapacity;
        Array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(Array);
        if (pose is null)
            corners = Rlgl.LoadVertexBuffer(null, vertexCapacity * sizeof(PosedVertex), true);
        else
            Rlgl.EnableVertexBuffer(pose.Buffer);
        VertexLayout.Set(0, 3, VertexLayout.Float, false, sizeof(PosedVertex), 0);
        VertexLayout.Set(2, 4, VertexLayout.SignedByte, true, sizeof(PosedVertex), 12);
        looks = Rlgl.LoadVertexBuffer(null, vertexCapacity * sizeof(VertexLook), true);
        VertexLayout.Set(1, 2, VertexLayout.Float, false, sizeof(VertexLook), 0);
        VertexLayout.Set(3, 4, VertexLayout.Byte, true, sizeof(VertexLook), 8);
        indices = Rlgl.LoadVertexBufferElement(null, indexCapacity * sizeof(ushort), true);
        PoseBuffer.SetLayout();
        Rlgl.DisableVertexArray();
    }

    ~MeshPart() => Free();

    public void Dispose()
    {
        Free();
        GC.SuppressFinalize(this);
    }

    void Free()
    {
        CardMemory.FreeLater(CardMemory.Kind.VertexArray, Array);
        CardMemory.FreeLater(CardMemory.Kind.Buffer, corners);
        CardMemory.FreeLater(CardMemory.Kind.Buffer, looks);
        CardMemory.FreeLater(CardMemory.Kind.Buffer, indices);
    }

    public uint Array { get; }
    public int IndexCount { get; private set; }

    public bool Fits(int vertexCount, int indexCount) => vertexCount <= vertexCapacity && indexCount <= indexCapacity;

    public void Write(ReadOnlySpan<PosedVertex> newCorners, ReadOnlySpan<VertexLook> newLooks, ReadOnlySpan<ushort> newIndices)
    {
        Rlgl.EnableVertexArray(Array);
        if (corners != 0)
            fixed (PosedVertex* first = newCorners)
                Rlgl.UpdateVertexBuffer(corners, first, newCorners.Length * sizeof(PosedVertex), 0);
        fixed (VertexLook* first = newLooks)
            Rlgl.UpdateVertexBuffer(looks, first, newLooks.Length * sizeof(VertexLook), 0);
        fixed (ushort* first = newIndices)
            Rlgl.UpdateVertexBufferElements(indices, first, newIndices.Length * sizeof(ushort), 0);
        Rlgl.DisableVertexArray();
        IndexCount = newIndices.Length;
    }
}
