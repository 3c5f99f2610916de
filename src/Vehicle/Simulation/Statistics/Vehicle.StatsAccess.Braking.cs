namespace Rigwork.Core;

public partial class Vehicle
{
    public partial struct StatsAccess
    {
        /// <summary>All or nothing, because integers are divided: 1 if every wheel is on the ground, otherwise 0.</summary>
        readonly float GripShare(int wheelsCount) => wheelsCount == 0 ? 0f : Math.Max(groundedWheelsCount, 1) / wheelsCount;

        public static float EvaluateGroundedWheelsFriction(Vehicle vehicle)
        {
            vehicle.stats.EvaluateGroundedWheelsFriction(vehicle.wheels.Length, out var friction);
            return friction;
        }

        public readonly void EvaluateGroundedWheelsFriction(int wheelsCount, out float friction) =>
            friction = averageWheelsForwardFriction * GripShare(wheelsCount);

        public static float EvaluateGroundedWheelsFrictionStiffness(Vehicle vehicle)
        {
            vehicle.stats.EvaluateGroundedWheelsFrictionStiffness(vehicle.wheels.Length, out var friction);
            return friction;
        }

        public readonly void EvaluateGroundedWheelsFrictionStiffness(int wheelsCount, out float friction) =>
            friction = averageWheelsForwardFrictionStiffness * GripShare(wheelsCount);

        public static float EvaluateBrakeTorqueFriction(Vehicle vehicle, float brakeTorque)
        {
            vehicle.stats.EvaluateBrakeTorqueFriction(brakeTorque, vehicle.ChassisWeight, out var friction);
            return friction;
        }

        public readonly void EvaluateBrakeTorqueFriction(float brakeTorque, float mass, out float friction) =>
            friction = brakeTorque / (averageWheelsRadius * mass);

        // ---- Distance to reach a speed, in meters; velocities are in m/s ----

        public static float EvaluateBrakingDistance(Vehicle vehicle, float targetVelocity) =>
            EvaluateBrakingDistance(vehicle, vehicle.stats.velocity.Length(), targetVelocity);

        public static float EvaluateBrakingDistance(Vehicle vehicle, float velocity, float targetVelocity) =>
            EvaluateBrakingDistance(vehicle, velocity, targetVelocity, vehicle.stats.averageWheelsBrakeTorque);

        public static float EvaluateBrakingDistance(Vehicle vehicle, float velocity, float targetVelocity, float brakeTorque) =>
            EvaluateBrakingDistance(vehicle, velocity, targetVelocity, brakeTorque, Physics.Gravity.Length());

        public static float EvaluateBrakingDistance(
            Vehicle vehicle,
            float velocity,
            float targetVelocity,
            float brakeTorque,
            float gravity
        ) =>
            Distance(
                velocity,
                targetVelocity,
                MathF.Min(EvaluateGroundedWheelsFriction(vehicle), EvaluateBrakeTorqueFriction(vehicle, brakeTorque)),
                gravity
            );

        public readonly float EvaluateBrakingDistance(int wheelsCount, float gravity, float mass) =>
            EvaluateBrakingDistance(wheelsCount, averageWheelsBrakeTorque, gravity, mass);

        public readonly float EvaluateBrakingDistance(int wheelsCount, float brakeTorque, float gravity, float mass)
        {
            EvaluateGroundedWheelsFriction(wheelsCount, out var grip);
            EvaluateBrakeTorqueFriction(brakeTorque, mass, out var brakes);
            return Distance(currentSpeed / 3.6f, 0f, MathF.Min(grip, brakes), gravity);
        }

        /// <summary>Returns 0 if the speed is already reached, even without friction.</summary>
        static float Distance(float velocity, float targetVelocity, float friction, float gravity) =>
            velocity == targetVelocity ? 0f : Utility.BrakingDistance(velocity, targetVelocity, friction, gravity);
    }
}
