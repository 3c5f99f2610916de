using System.Numerics;

namespace ZarnCharacter;

/// <param name="Run">Runs there.</param>
/// <param name="Pause">Seconds that he stays.</param>
public readonly record struct Waypoint(Vector3 Position, bool Run = false, float Pause = 0f);
