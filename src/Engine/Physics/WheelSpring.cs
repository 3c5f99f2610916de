namespace ZarnEngine;

/// <summary>N/m, N·s/m, and where on the travel the wheel rests: 0 drooped, 1 fully compressed.</summary>
public record struct WheelSpring(float Spring, float Damper, float TargetPosition)
{
    public static WheelSpring Default => new(30000f, 4500f, 0.5f);
}
