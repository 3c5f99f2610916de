using System.Numerics;

namespace ZarnEngine;

/// <summary>An occluder: a box in place of a house, through which nobody can see.</summary>
/// <param name="Foot">Center of its base, in world space.</param>
/// <param name="Heading">In degrees.</param>
public readonly record struct Occluder(Vector3 Foot, Vector3 Size, float Heading);
