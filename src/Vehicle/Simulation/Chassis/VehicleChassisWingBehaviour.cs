namespace Rigwork.Core;

/// <summary>What moves a wing; none makes it a fixed one.</summary>
[Flags]
public enum VehicleChassisWingBehaviour
{
    None = 0,
    Speed = 1,
    Brake = 2,
    Deceleration = 4,
    Steer = 8,
}
