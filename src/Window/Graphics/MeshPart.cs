using Silk.NET.OpenGL;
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
        Array = Gl.GenVertexArray();
        Gl.BindVertexArray(Array);
        if (pose is null)
            corners = CardBuffer.Create<PosedVertex>(BufferTargetARB.ArrayBuffer, vertexCapacity);
        else
            Gl.BindBuffer(BufferTargetARB.ArrayBuffer, pose.Buffer);
        VertexLayout.Set(0, 3, VertexAttribPointerType.Float, false, sizeof(PosedVertex), 0);
        VertexLayout.Set(2, 4, VertexAttribPointerType.Byte, true, sizeof(PosedVertex), 12);
        looks = CardBuffer.Create<VertexLook>(BufferTargetARB.ArrayBuffer, vertexCapacity);
        VertexLayout.Set(1, 2, VertexAttribPointerType.Float, false, sizeof(VertexLook), 0);
        VertexLayout.Set(3, 4, VertexAttribPointerType.UnsignedByte, true, sizeof(VertexLook), 8);
        indices = CardBuffer.Create<ushort>(BufferTargetARB.ElementArrayBuffer, indexCapacity);
        PoseBuffer.SetLayout();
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
        Gl.BindVertexArray(Array);
        if (corners != 0)
            CardBuffer.Write(BufferTargetARB.ArrayBuffer, corners, newCorners);
        CardBuffer.Write(BufferTargetARB.ArrayBuffer, looks, newLooks);
        CardBuffer.Write(BufferTargetARB.ElementArrayBuffer, indices, newIndices);
        IndexCount = newIndices.Length;
    }
}
