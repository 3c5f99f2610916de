using Raylib_cs;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>Positions and normals of a mesh that follows bones, sent anew with each pose; all else stays on the card.</summary>
sealed unsafe class PoseStream(int corners) : IDisposable
{
    readonly uint buffer = Rlgl.LoadVertexBuffer(null, corners * sizeof(PosedCorner), true);
    int version = -1;

    ~PoseStream() => Free();

    public void Dispose()
    {
        Free();
        GC.SuppressFinalize(this);
    }

    void Free() => CardMemory.FreeLater(CardMemory.Kind.Buffer, buffer);

    /// <summary>Takes the place of the still positions and normals.</summary>
    public void JoinTo(uint vertexArray)
    {
        Rlgl.EnableVertexArray(vertexArray);
        Rlgl.EnableVertexBuffer(buffer);
        VertexLayout.Set(0, 3, VertexLayout.Float, false, sizeof(PosedCorner), 0);
        VertexLayout.Set(2, 4, VertexLayout.SignedByte, true, sizeof(PosedCorner), 12);
        Rlgl.DisableVertexArray();
    }

    public void Refresh(Mesh mesh)
    {
        if (version == mesh.PoseVersion) return;
        version = mesh.PoseVersion;
        fixed (PosedCorner* first = mesh.PosedCorners)
            Rlgl.UpdateVertexBuffer(buffer, first, mesh.PosedCorners.Length * sizeof(PosedCorner), 0);
    }
}
