using System.Numerics;

namespace ZarnEngine;

/// <summary>One mesh in its place, before anybody asked who sees it.</summary>
struct Piece
{
    public Mesh Mesh;
    public Material?[] Materials;
    public Matrix4x4 Pose;
    public Bounds Bounds;
    public int LayerBit;
    public bool CastsShadow;
}
