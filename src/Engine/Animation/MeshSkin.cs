using System.Numerics;

namespace ZarnEngine;

/// <summary>How a mesh hangs on bones: up to four of them pull at each corner.</summary>
public sealed class MeshSkin
{
    public const int BonesOfCorner = 4;

    public string[] BoneNames { get; init; } = [];

    /// <summary>Where each bone was when the mesh was made, unturned.</summary>
    public Vector3[] BonePlaces { get; init; } = [];

    /// <summary>Four for each corner, the strongest first.</summary>
    public byte[] Bones { get; init; } = [];

    /// <summary>Beside them; the four add up to 1.</summary>
    public float[] Weights { get; init; } = [];
    public BlendShape[] Shapes { get; init; } = [];
}
