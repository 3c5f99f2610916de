using System.Numerics;

namespace ZarnCharacter;

/// <param name="Time">Seconds of the game, when somebody had looked there.</param>
public readonly record struct InvestigatedPoint(Vector3 Position, float Time);
