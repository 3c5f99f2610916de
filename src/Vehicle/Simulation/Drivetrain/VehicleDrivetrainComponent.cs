namespace Rigwork.Core;

/// <summary>A part of the drivetrain between engine and wheels. Units are rad/s, N·m and kg·m².</summary>
public abstract class VehicleDrivetrainComponent : ToolkitComponent
{
    public float inputTorque;

    public abstract float OutputAngularVelocity { get; }
    public abstract float OutputInertia { get; }
    public abstract float OutputTorque { get; }

    public abstract void Initialize();
    public abstract void Step(float deltaTime);
}
