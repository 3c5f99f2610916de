using System.Numerics;

namespace ZarnCharacter;

/// <param name="Run">Whether the character runs there.</param>
/// <param name="Pause">Seconds that the character stays there.</param>
public readonly record struct Waypoint(Vector3 Position, bool Run = false, float Pause = 0f);
