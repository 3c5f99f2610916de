namespace ZarnEngine;

/// <summary>Suspension of a wheel.</summary>
/// <param name="Spring">In N/m.</param>
/// <param name="Damper">In N·s/m.</param>
/// <param name="TargetPosition">Where the wheel rests within its travel: 0 is fully extended, 1 is fully compressed.</param>
public record struct WheelSpring(float Spring, float Damper, float TargetPosition)
{
    public static WheelSpring Default => new(30000f, 4500f, 0.5f);
}
