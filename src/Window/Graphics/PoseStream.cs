using Silk.NET.OpenGL;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>
/// Positions and normals of a mesh that follows bones. They are uploaded with each new pose; everything else stays on the card.
/// </summary>
sealed class PoseStream(int corners) : IDisposable
{
    int version = -1;

    public uint Buffer { get; } = CardBuffer.Create<PosedVertex>(BufferTargetARB.ArrayBuffer, corners);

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
        CardBuffer.Write<PosedVertex>(BufferTargetARB.ArrayBuffer, Buffer, mesh.PosedVertices);
    }
}
