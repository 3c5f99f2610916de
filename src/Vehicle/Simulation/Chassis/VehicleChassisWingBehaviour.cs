namespace Rigwork.Core;

/// <summary>The triggers that move a wing. <see cref="None"/> is a fixed wing.</summary>
[Flags]
public enum VehicleChassisWingBehaviour
{
    None = 0,
    Speed = 1,
    Brake = 2,
    Deceleration = 4,
    Steer = 8,
}
