namespace Rigwork.Core;

public partial class VehicleWheel
{
    /// <summary>Snapshot of a wheel's state in this physics step, for the vehicle's telemetry.</summary>
    public readonly struct WheelStatsAccess
    {
        public Vector3 position { get; init; }
        public Quaternion rotation { get; init; }
        public Vector3 scale { get; init; }
        public Vector3 forwardDir { get; init; }
        public Vector3 hitPoint { get; init; }
        public float currentRadius { get; init; }
        public float rpm { get; init; }
        public float speed { get; init; }
        public float motorTorque { get; init; }
        public float brakeTorque { get; init; }
        public float forwardFrictionStiffness { get; init; }
        public float sidewaysFrictionStiffness { get; init; }
        public float forwardSlip { get; init; }
        public float sidewaysSlip { get; init; }
        public int clampedCurrentGroundIndex { get; init; }
        public bool isGrounded { get; init; }
        public bool isOffRoading { get; init; }
        public VehicleTireCompound.WheelColliderFrictionCurve currentWheelColliderForwardFriction { get; init; }

        public WheelStatsAccess(WheelModule module)
        {
            if (module.Instance is not { } wheel)
                return;
            var transform = wheel.Transform;
            ref readonly var hit = ref wheel.HitInfo;
            position = transform.Position;
            rotation = transform.Rotation;
            scale = transform.LossyScale;
            forwardDir = hit.ForwardDirection;
            hitPoint = hit.Point;
            currentRadius = wheel.CurrentRadius;
            rpm = wheel.RPM;
            speed = wheel.Speed;
            motorTorque = wheel.motorTorque;
            brakeTorque = wheel.brakeTorque;
            forwardFrictionStiffness = wheel.ForwardFrictionStiffness;
            sidewaysFrictionStiffness = wheel.SidewaysFrictionStiffness;
            forwardSlip = hit.ForwardSlip;
            sidewaysSlip = hit.SidewaysSlip;
            clampedCurrentGroundIndex = wheel.ClampedCurrentGroundIndex;
            isGrounded = wheel.IsGrounded;
            isOffRoading = wheel.IsOffRoading;
            currentWheelColliderForwardFriction = wheel.CurrentWheelColliderForwardFriction;
        }

        public static implicit operator WheelStatsAccess(WheelModule module) => new(module);
    }
}
