using System.Diagnostics.CodeAnalysis;

namespace Rigwork.Core;

public partial class VehicleChassis
{
    /// <summary>A wing that adds downforce and drag. If it can move, both depend on how far it is extended.</summary>
    public sealed partial class WingModule(VehicleChassis chassis, int wingIndex)
    {
        public enum Interpolation
        {
            Linear,
            Logarithmic,
        }

        /// <summary>Must be a child of the chassis.</summary>
        public Transform? transform;

        public VehicleChassisWingBehaviour behaviour;

        /// <summary>In newtons.</summary>
        public float fixedDownforce = 100f;

        /// <summary>Damping per second. A sensible value is about 0.01; the default stops a car at once.</summary>
        public float fixedDrag = 100f;

        public BehaviourModule speed = new(chassis, wingIndex);
        public BehaviourModule brake = new(chassis, wingIndex);
        public BehaviourModule steer = new(chassis, wingIndex);
        public BehaviourModule decel = new(chassis, wingIndex);

        VehicleChassis? chassis = chassis;

        /// <summary>The poses are relative to this transform.</summary>
        Transform? parent;

        [Runtime]
        BehaviourModule? lastBehaviour;

        [Runtime]
        Vector3 startPosition;

        [Runtime]
        Vector3 startRotation;

        [Runtime]
        bool hasStarted;

        /// <summary>Center of the visible model, in the chassis's local space.</summary>
        [Runtime]
        internal Vector3 Center { get; private set; }

        public Vector3 StartPosition
        {
            get => IsValid ? startPosition : Vector3.Zero;
            set => startPosition = value;
        }

        /// <summary>Euler angles in degrees.</summary>
        public Vector3 StartRotation
        {
            get => IsValid ? startRotation : Vector3.Zero;
            set => startRotation = value;
        }

        public bool IsFixedWing => behaviour == VehicleChassisWingBehaviour.None;
        public bool IsSpeedWing => behaviour.HasFlag(VehicleChassisWingBehaviour.Speed);
        public bool IsBrakeWing => behaviour.HasFlag(VehicleChassisWingBehaviour.Brake);
        public bool IsDecelWing => behaviour.HasFlag(VehicleChassisWingBehaviour.Deceleration);
        public bool IsSteerWing => behaviour.HasFlag(VehicleChassisWingBehaviour.Steer);

        public bool IsValid =>
            transform
            && parent
            && transform.Parent == parent
            && chassis
            && transform != chassis.Transform
            && transform.IsChildOf(chassis.Transform);

        // ---- Active trigger, by priority: braking, steering, speed, lifting off the throttle ----

        Vehicle? Vehicle => chassis is null ? null : chassis.VehicleInstance;

        public bool IsBrakeActive =>
            IsBrakeWing
            && Vehicle is { } car
            && Utility.Round(car.inputs.Brake, 2) > brake.activationThreshold
            && car.stats.currentSpeed >= brake.speedRange.min;
        public bool IsSteerActive =>
            IsSteerWing
            && !IsBrakeActive
            && Vehicle is { } car
            && MathF.Abs(Utility.Round(car.stats.steerAngle, 2)) > steer.activationThreshold
            && car.stats.currentSpeed >= steer.speedRange.min;
        public bool IsSpeedActive =>
            IsSpeedWing && !IsBrakeActive && !IsSteerActive && Vehicle is { } car && car.stats.currentSpeed >= speed.speedRange.min;
        public bool IsDecelActive =>
            IsDecelWing
            && !IsBrakeActive
            && !IsSteerActive
            && !IsSpeedActive
            && Vehicle is { } car
            && car.inputs.RawFuel < 0.05f
            && car.stats.currentSpeed >= decel.speedRange.min;
        public bool IsActive => IsBrakeActive || IsSteerActive || IsSpeedActive || IsDecelActive;

        /// <summary>Returns the settings of the active trigger, or of the last active one.</summary>
        public BehaviourModule? GetCurrentBehaviour()
        {
            if (IsFixedWing)
                return null;
            if (IsBrakeActive)
                lastBehaviour = brake;
            else if (IsSteerActive)
                lastBehaviour = steer;
            else if (IsSpeedActive)
                lastBehaviour = speed;
            else if (IsDecelActive)
                lastBehaviour = decel;
            else
                lastBehaviour ??= GetDefaultBehaviour();
            return lastBehaviour;
        }

        public BehaviourModule? GetDefaultBehaviour()
        {
            if (IsBrakeWing)
                return brake;
            if (IsSteerWing)
                return steer;
            if (IsSpeedWing)
                return speed;
            if (IsDecelWing)
                return decel;
            return null;
        }

        // ---- Forces ----

        public float CurrentDownforce
        {
            get
            {
                if (!IsValid)
                    return 0f;
                return IsFixedWing ? fixedDownforce : ScaleByExtension(GetCurrentBehaviour()!.Downforce(Vehicle!.stats.currentSpeed));
            }
        }

        public float CurrentDrag
        {
            get
            {
                if (!IsValid)
                    return 0f;
                return IsFixedWing ? fixedDrag : ScaleByExtension(GetCurrentBehaviour()!.Drag(Vehicle!.stats.currentSpeed));
            }
        }

        /// <summary>Scales a force by how far the wing is extended.</summary>
        float ScaleByExtension(float full)
        {
            if (full == 0f)
                return 0f;
            var target = GetCurrentBehaviour()!.LocalPosition(Vehicle!.stats.currentSpeed);
            // A wing that only rotates has no travel to measure: its force is either on or off.
            if (target == startPosition)
                return IsActive ? full : 0f;
            return full * Utility.InverseLerp(startPosition, target, transform!.LocalPosition);
        }

        public static implicit operator bool([NotNullWhen(true)] WingModule? wing) => wing is not null;
    }
}
