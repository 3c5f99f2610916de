/*
 * Copies a car's steering setup into read-only fields when a SteeringModule is converted to it.
 * The method and dynamic steering pass through the module's properties, so the toolkit settings
 * are already applied, while the angles and speed are the stored values.
 */
namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>Snapshot of the effective values of a <see cref="SteeringModule"/>.</summary>
    public readonly struct SteeringAccess(SteeringModule m)
    {
        public readonly SteeringModule.SteerMethod method = m.Method;
        public readonly bool overrideMethod = m.overrideMethod;
        public readonly bool useDynamicSteering = m.UseDynamicSteering;
        public readonly float maximumSteerAngle = m.maximumSteerAngle;
        public readonly float minimumSteerAngle = m.minimumSteerAngle;
        public readonly float lowSteerAngleSpeed = m.lowSteerAngleSpeed;
        public readonly float dynamicSteeringIntensity = m.DynamicSteeringIntensity;

        public static implicit operator SteeringAccess(SteeringModule module) => new(module);
    }
}
