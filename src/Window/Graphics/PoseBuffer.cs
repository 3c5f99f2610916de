using System.Numerics;
using Silk.NET.OpenGL;

namespace ZarnWindow;

/// <summary>
/// Model matrices of all objects in a view. Shaders read each one as four rows, from their inputs 4 to 7. All meshes use this buffer with
/// the same layout. With a second layout, graphics drivers would have to rebuild each shader program during the game.
/// </summary>
static unsafe class PoseBuffer
{
    const uint FirstLocation = 4;
    const int RowSize = 16;
    const int PoseSize = 4 * RowSize;

    static readonly uint Buffer = Gl.GenBuffer();

    /// <summary>Whether a draw can start at any pose. Where it can't, such as on macOS, the layout is set for each draw instead.</summary>
    static readonly bool CanStartAnywhere = Gl.IsExtensionPresent("GL_ARB_base_instance");

    public static void Fill(ReadOnlySpan<Matrix4x4> poses)
    {
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, Buffer);
        // Allocate new memory each time, because frames that are still being drawn read the old memory.
        Gl.BufferData(BufferTargetARB.ArrayBuffer, poses, BufferUsageARB.StreamDraw);
    }

    /// <summary>Tells the current vertex array where the poses are.</summary>
    public static void SetLayout(int firstPose = 0)
    {
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, Buffer);
        for (var row = 0u; row < 4; row++)
        {
            var offset = firstPose * PoseSize + (int)row * RowSize;
            VertexLayout.Set(FirstLocation + row, 4, VertexAttribPointerType.Float, false, PoseSize, offset);
            Gl.VertexAttribDivisor(FirstLocation + row, 1);
        }
    }

    /// <summary>Draws the current vertex array once for each pose in the range.</summary>
    public static void Draw(int indexCount, int firstPose, int poseCount)
    {
        const PrimitiveType triangles = PrimitiveType.Triangles;
        const DrawElementsType indexType = DrawElementsType.UnsignedShort;
        if (CanStartAnywhere)
        {
            Gl.DrawElementsInstancedBaseInstance(triangles, (uint)indexCount, indexType, null, (uint)poseCount, (uint)firstPose);
            return;
        }
        SetLayout(firstPose);
        Gl.DrawElementsInstanced(triangles, (uint)indexCount, indexType, null, (uint)poseCount);
    }
}
