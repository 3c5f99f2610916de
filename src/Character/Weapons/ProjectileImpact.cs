using System.Numerics;

namespace ZarnCharacter;

/// <summary>Where a bullet ended.</summary>
/// <param name="Normal">Of the surface that it met.</param>
public readonly record struct ProjectileImpact(Hit Hit, Vector3 Normal, SceneObject Target);
