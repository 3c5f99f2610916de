using System.Numerics;
using System.Runtime.InteropServices;

namespace ZarnEngine;

/// <summary>A vertex moved by bones, in the layout that the graphics card expects.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
public struct PosedVertex
{
    public Vector3 Position;

    // Components of the normal, where 127 stands for 1.
    public sbyte NormalX;
    public sbyte NormalY;
    public sbyte NormalZ;

    /// <summary>127 if the vertex is one of the <see cref="Mesh.Passable"/> ones, otherwise 0.</summary>
    public sbyte Passable;
}
