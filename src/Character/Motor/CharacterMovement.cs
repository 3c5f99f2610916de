using System.Numerics;

namespace ZarnCharacter;

/// <summary>Movement that the player or the AI requests for a character.</summary>
/// <param name="Direction">On the ground, in world space.</param>
/// <param name="Magnitude">0.5 walks, 1 runs, 2 sprints.</param>
/// <param name="MinDuration">Minimum duration, in seconds.</param>
public readonly record struct CharacterMovement(Vector3 Direction, float Magnitude, float MinDuration = 0f, bool IsSlowedDown = false)
{
    public bool IsMoving => (Direction * Magnitude).LengthSquared() > 0.1f;
    public bool IsRunning => IsMoving && Magnitude is > 0.6f and <= 1.1f;
    public bool IsSprinting => IsMoving && Magnitude > 1.1f;
}
