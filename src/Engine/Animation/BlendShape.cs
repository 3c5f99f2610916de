using System.Numerics;

namespace ZarnEngine;

/// <summary>Moves some of a mesh's corners, as far as it is weighted: a smile, closed eyes.</summary>
public sealed record BlendShape(string Name, int[] Corners, Vector3[] Moves)
{
    /// <summary>Faces of all bodies have the same ones in the same order: A, Angry, CloseEyes, E, M, Aim, AngryMouth, Happy, HappyEyes,
    /// O.</summary>
    public const int MostOfFace = 10;
}
