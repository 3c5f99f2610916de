using System.Numerics;

namespace ZarnEngine;

/// <summary>A point where two colliders touch. The normal points toward the side that receives the call.</summary>
public readonly record struct ContactPoint(Vector3 Point, Vector3 Normal);
