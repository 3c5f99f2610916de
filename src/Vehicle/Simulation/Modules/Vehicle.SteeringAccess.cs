namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>The steering module's effective values.</summary>
    public readonly struct SteeringAccess(SteeringModule m)
    {
        public readonly SteeringModule.SteerMethod method = m.Method;
        public readonly bool overrideMethod = m.overrideMethod,
            useDynamicSteering = m.UseDynamicSteering;
        public readonly float maximumSteerAngle = m.maximumSteerAngle,
            minimumSteerAngle = m.minimumSteerAngle,
            lowSteerAngleSpeed = m.lowSteerAngleSpeed;
        public readonly float dynamicSteeringIntensity = m.DynamicSteeringIntensity;

        public static implicit operator SteeringAccess(SteeringModule module) => new(module);
    }
}
