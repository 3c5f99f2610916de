using System.Numerics;

namespace ZarnEngine;

/// <summary>Binds a mesh to bones. Up to four bones move each vertex.</summary>
public sealed class MeshSkin
{
    public const int BonesPerVertex = 4;

    public string[] BoneNames { get; init; } = [];

    /// <summary>Positions of the bones in the bind pose, in which they have no rotation.</summary>
    public Vector3[] BonePositions { get; init; } = [];

    /// <summary>Indices of four bones for each vertex, the strongest first.</summary>
    public byte[] Bones { get; init; } = [];

    /// <summary>Weights of <see cref="Bones"/>. The four of a vertex add up to 1.</summary>
    public float[] Weights { get; init; } = [];

    public BlendShape[] Shapes { get; init; } = [];
}
