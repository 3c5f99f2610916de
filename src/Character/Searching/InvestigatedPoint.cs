using System.Numerics;

namespace ZarnCharacter;

/// <param name="Time">Game time at which a character looked there, in seconds.</param>
public readonly record struct InvestigatedPoint(Vector3 Position, float Time);
