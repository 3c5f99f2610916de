using System.Numerics;

namespace ZarnCharacter;

/// <summary>What a bullet met: a wall, a limb, somebody.</summary>
public readonly record struct Met(SceneObject Object, Vector3 Point, Vector3 Normal, float Distance);
