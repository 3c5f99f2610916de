namespace Rigwork.Core;

/// <summary>A part between engine and wheels: torque in, torque out. rad/s, N·m, kg·m².</summary>
public abstract class VehicleDrivetrainComponent : ToolkitComponent
{
    public float inputTorque;

    public abstract float OutputAngularVelocity { get; }
    public abstract float OutputInertia { get; }
    public abstract float OutputTorque { get; }

    public abstract void Initialize();
    public abstract void Step(float deltaTime);
}
