using System.Numerics;
using Silk.NET.OpenGL;

namespace ZarnWindow;

/// <summary>A single triangle that covers the whole picture, in clip space.</summary>
sealed unsafe class FullTriangle
{
    readonly uint array = Gl.GenVertexArray();

    public FullTriangle()
    {
        Gl.BindVertexArray(array);
        CardBuffer.Create<Vector2>(BufferTargetARB.ArrayBuffer, [new(-1f, -1f), new(3f, -1f), new(-1f, 3f)]);
        VertexLayout.Set(0, 2, VertexAttribPointerType.Float, false, sizeof(Vector2), 0);
    }

    public void Draw()
    {
        Gl.Disable(EnableCap.CullFace);
        Gl.BindVertexArray(array);
        Gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        Gl.Enable(EnableCap.CullFace);
    }
}
