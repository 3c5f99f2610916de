using System.Numerics;

namespace ZarnCharacter;

/// <summary>Where a bullet ended.</summary>
/// <param name="Normal">The met surface's.</param>
public readonly record struct ProjectileImpact(Hit Hit, Vector3 Normal, SceneObject Target);
