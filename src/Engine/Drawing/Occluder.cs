using System.Numerics;

namespace ZarnEngine;

/// <summary>An occluder: a box that stands for a house and hides what is behind it.</summary>
/// <param name="Foot">Center of the box's base, in world space.</param>
/// <param name="Heading">In degrees.</param>
public readonly record struct Occluder(Vector3 Foot, Vector3 Size, float Heading);
