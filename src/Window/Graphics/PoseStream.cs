using Raylib_cs;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>
/// Positions and normals of a mesh that follows bones. They are uploaded with each new pose; everything else stays on the card.
/// </summary>
sealed unsafe class PoseStream(int corners) : IDisposable
{
    int version = -1;

    public uint Buffer { get; } = Rlgl.LoadVertexBuffer(null, corners * sizeof(PosedVertex), true);

    ~PoseStream() => Free();

    public void Dispose()
    {
        Free();
        GC.SuppressFinalize(this);
    }

    void Free() => CardMemory.FreeLater(CardMemory.Kind.Buffer, Buffer);

    public void Refresh(Mesh mesh)
    {
        if (version == mesh.PoseVersion)
            return;
        version = mesh.PoseVersion;
        fixed (PosedVertex* first = mesh.PosedVertices)
            Rlgl.UpdateVertexBuffer(Buffer, first, mesh.PosedVertices.Length * sizeof(PosedVertex), 0);
    }
}
