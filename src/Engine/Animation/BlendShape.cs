using System.Numerics;

namespace ZarnEngine;

/// <summary>Moves some vertices of a mesh in proportion to a weight, for example to make a face smile.</summary>
public sealed record BlendShape(string Name, int[] Vertices, Vector3[] Offsets)
{
    /// <summary>
    /// Number of blend shapes of a face. All bodies have the same ones, in this order: A, Angry, CloseEyes, E, M, Aim, AngryMouth, Happy,
    /// HappyEyes, O.
    /// </summary>
    public const int FaceCount = 10;
}
