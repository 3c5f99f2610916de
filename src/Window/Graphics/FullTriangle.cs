using System.Numerics;
using Raylib_cs;

namespace ZarnWindow;

/// <summary>A single triangle that covers the whole picture, in clip space.</summary>
sealed unsafe class FullTriangle
{
    readonly uint array = Rlgl.LoadVertexArray();

    public FullTriangle()
    {
        Rlgl.EnableVertexArray(array);
        ReadOnlySpan<Vector2> corners = [new(-1f, -1f), new(3f, -1f), new(-1f, 3f)];
        fixed (Vector2* first = corners)
            Rlgl.LoadVertexBuffer(first, corners.Length * sizeof(Vector2), false);
        VertexLayout.Set(0, 2, VertexLayout.Float, false, sizeof(Vector2), 0);
        Rlgl.DisableVertexArray();
    }

    public void Draw()
    {
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.EnableBackfaceCulling();
    }
}
