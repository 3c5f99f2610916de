using System.Numerics;
using Raylib_cs;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>Gives each drawn mesh its pose, one or many at a time, as four rows in the shader's inputs 4 to 7.</summary>
sealed unsafe class PoseBuffer
{
    const uint FirstLocation = 4;
    const int RowSize = 16, PoseSize = 4 * RowSize;

    uint buffer;
    int capacity;
    Matrix4x4 single;
    bool isSingleSet;

    public void Fill(View view)
    {
        var poses = view.Poses;
        if (poses.Length == view.Solid.Length + view.SeeThrough.Length) return; // nothing is repeated
        fixed (Matrix4x4* first = poses)
        {
            if (poses.Length <= capacity) { Rlgl.UpdateVertexBuffer(buffer, first, poses.Length * PoseSize, 0); return; }
            if (buffer != 0) Rlgl.UnloadVertexBuffer(buffer);
            capacity = (int)BitOperations.RoundUpToPowerOf2((uint)poses.Length);
            buffer = Rlgl.LoadVertexBuffer(null, capacity * PoseSize, true);
            Rlgl.UpdateVertexBuffer(buffer, first, poses.Length * PoseSize, 0);
        }
    }

    public void SetSingle(in Matrix4x4 pose)
    {
        if (isSingleSet && pose == single) return;
        (single, isSingleSet) = (pose, true);
        fixed (Matrix4x4* rows = &pose)
            for (var row = 0; row < 4; row++)
                Rlgl.SetVertexAttributeDefault((int)FirstLocation + row, (byte*)rows + row * RowSize, (int)ShaderAttributeDataType.Vec4, 4);
    }

    public void SetMany(int firstPose)
    {
        Rlgl.EnableVertexBuffer(buffer);
        for (var row = 0; row < 4; row++)
        {
            VertexLayout.Set(FirstLocation + (uint)row, 4, VertexLayout.Float, false, PoseSize, firstPose * PoseSize + row * RowSize);
            Rlgl.SetVertexAttributeDivisor(FirstLocation + (uint)row, 1);
        }
    }

    /// <summary>OpenGL forgets the single pose where an array has stood in for it.</summary>
    public void EndMany()
    {
        isSingleSet = false;
        for (var row = 0u; row < 4; row++) Rlgl.DisableVertexAttribute(FirstLocation + row);
    }
}
