using System.Numerics;

namespace ZarnCharacter;

/// <summary>Impact of a bullet.</summary>
/// <param name="Normal">Normal of the surface that was hit.</param>
public readonly record struct ProjectileImpact(Hit Hit, Vector3 Normal, SceneObject Target);
