using System.Numerics;

namespace ZarnEngine;

/// <summary>The normal points towards the side that is told.</summary>
public readonly record struct ContactPoint(Vector3 Point, Vector3 Normal);
