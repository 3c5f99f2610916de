using Raylib_cs;

namespace ZarnWindow;

/// <summary>Buffers of one part of a mesh on the graphics card.</summary>
sealed unsafe class MeshPart : IDisposable
{
    readonly uint vertices, indices;
    readonly int vertexCapacity, indexCapacity;

    public MeshPart(int vertexCapacity, int indexCapacity, int vertexSize, Action layOut)
    {
        (this.vertexCapacity, this.indexCapacity) = (vertexCapacity, indexCapacity);
        Array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(Array);
        vertices = Rlgl.LoadVertexBuffer(null, vertexCapacity * vertexSize, true);
        indices = Rlgl.LoadVertexBufferElement(null, indexCapacity * sizeof(ushort), true);
        layOut();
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
        CardMemory.FreeLater(CardMemory.Kind.Buffer, vertices);
        CardMemory.FreeLater(CardMemory.Kind.Buffer, indices);
    }

    public uint Array { get; }
    public int IndexCount { get; private set; }

    public bool Fits(int vertexCount, int indexCount) => vertexCount <= vertexCapacity && indexCount <= indexCapacity;

    public void Write(void* vertexData, int vertexBytes, ushort* indexData, int indexCount)
    {
        Rlgl.EnableVertexArray(Array);
        Rlgl.UpdateVertexBuffer(vertices, vertexData, vertexBytes, 0);
        Rlgl.UpdateVertexBufferElements(indices, indexData, indexCount * sizeof(ushort), 0);
        Rlgl.DisableVertexArray();
        IndexCount = indexCount;
    }
}
