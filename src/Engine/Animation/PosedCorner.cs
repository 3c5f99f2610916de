using System.Numerics;
using System.Runtime.InteropServices;

namespace ZarnEngine;

/// <summary>A corner of a mesh that bones move, laid out as the graphics card takes it.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
public struct PosedCorner
{
    public Vector3 Position;

    /// <summary>127 for 1.</summary>
    public sbyte NormalX,
        NormalY,
        NormalZ,
        Unused;
}
