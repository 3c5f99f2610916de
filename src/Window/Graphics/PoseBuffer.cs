using System.Numerics;
using Raylib_cs;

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

    // OpenGL constants
    const int Triangles = 4;
    const int ShortIndices = 0x1403;
    const uint ArrayBuffer = 0x8892;
    const uint StreamDraw = 0x88E0;

    static readonly uint Buffer = Rlgl.LoadVertexBuffer(null, PoseSize, true);
    static readonly delegate* unmanaged<uint, nint, void*, uint, void> Replace = (delegate* unmanaged<uint, nint, void*, uint, void>)
        CardFunctions.Find("BufferData");

    /// <summary>Null on systems without this function, where the layout is set for each draw instead.</summary>
    static readonly delegate* unmanaged<int, int, int, void*, int, uint, void> DrawFrom = (delegate* unmanaged<
        int,
        int,
        int,
        void*,
        int,
        uint,
        void>)
        CardFunctions.Find("DrawElementsInstancedBaseInstance");

    public static void Fill(ReadOnlySpan<Matrix4x4> poses)
    {
        Rlgl.DisableVertexArray();
        Rlgl.EnableVertexBuffer(Buffer);
        // Allocate new memory each time, because frames that are still being drawn read the old memory.
        fixed (Matrix4x4* first = poses)
            Replace(ArrayBuffer, poses.Length * PoseSize, first, StreamDraw);
    }

    /// <summary>Tells the current vertex array where the poses are.</summary>
    public static void SetLayout(int firstPose = 0)
    {
        Rlgl.EnableVertexBuffer(Buffer);
        for (var row = 0; row < 4; row++)
        {
            VertexLayout.Set(FirstLocation + (uint)row, 4, VertexLayout.Float, false, PoseSize, firstPose * PoseSize + row * RowSize);
            Rlgl.SetVertexAttributeDivisor(FirstLocation + (uint)row, 1);
        }
    }

    /// <summary>Draws the current vertex array once for each pose in the range.</summary>
    public static void Draw(int indexCount, int firstPose, int poseCount)
    {
        if (DrawFrom is not null)
        {
            DrawFrom(Triangles, indexCount, ShortIndices, null, poseCount, (uint)firstPose);
            return;
        }
        SetLayout(firstPose);
        Rlgl.DrawVertexArrayElementsInstanced(0, indexCount, null, poseCount);
    }
}
