using System.Numerics;

namespace ZarnCharacter;

/// <summary>What a bullet has hit: a wall, a limb, or a character.</summary>
public readonly record struct ShotHit(SceneObject Object, Vector3 Point, Vector3 Normal, float Distance);
