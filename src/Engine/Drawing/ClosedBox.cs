using System.Numerics;

namespace ZarnEngine;

/// <summary>A house as something that nobody can look through.</summary>
/// <param name="Foot">Middle of its ground, in the world.</param>
/// <param name="Heading">Degrees.</param>
public readonly record struct ClosedBox(Vector3 Foot, Vector3 Size, float Heading);
