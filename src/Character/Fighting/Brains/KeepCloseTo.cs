using System.Numerics;

namespace ZarnCharacter;

/// <param name="Distance">Metres.</param>
public readonly record struct KeepCloseTo(Vector3 Position, float Distance);
