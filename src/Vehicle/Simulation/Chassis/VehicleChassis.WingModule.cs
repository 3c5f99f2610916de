using System.Diagnostics.CodeAnalysis;

namespace Rigwork.Core;

public partial class VehicleChassis
{
    /// <summary>One wing: it pushes the car down and holds it back, the more the further it is out.</summary>
    public sealed partial class WingModule(VehicleChassis chassis, int wingIndex)
    {
        public enum Interpolation
        {
            Linear,
            Logarithmic,
        }

        /// <summary>A child of the chassis.</summary>
        public Transform? transform;
        public VehicleChassisWingBehaviour behaviour;

        /// <summary>N, and damping per second: a fixed wing wants about 0.01 of it, as 100 stops a car at once.</summary>
        public float fixedDownforce = 100f,
            fixedDrag = 100f;
        public BehaviourModule speed = new(chassis, wingIndex),
            brake = new(chassis, wingIndex),
            steer = new(chassis, wingIndex),
            decel = new(chassis, wingIndex);

        VehicleChassis? chassis = chassis;

        /// <summary>The poses are given in its space.</summary>
        Transform? parent;

        [Runtime]
        BehaviourModule? lastBehaviour;

        [Runtime]
        Vector3 startPosition,
            startRotation;

        [Runtime]
        bool hasStarted;

        /// <summary>Middle of what is drawn, in the chassis' space.</summary>
        [Runtime]
        internal Vector3 Center { get; private set; }

        public Vector3 StartPosition
        {
            get => IsValid ? startPosition : Vector3.Zero;
            set => startPosition = value;
        }

        /// <summary>Degrees.</summary>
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

        // ---- What is at work: braking, else steering, else speed, else lifting off the throttle ----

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

        /// <summary>The one at work, or the last that was.</summary>
        public BehaviourModule? GetCurrentBehaviour()
        {
            if (IsFixedWing)
                return null;
            lastBehaviour =
                IsBrakeActive ? brake
                : IsSteerActive ? steer
                : IsSpeedActive ? speed
                : IsDecelActive ? decel
                : lastBehaviour ?? GetDefaultBehaviour();
            return lastBehaviour;
        }

        public BehaviourModule? GetDefaultBehaviour() =>
            IsBrakeWing ? brake
            : IsSteerWing ? steer
            : IsSpeedWing ? speed
            : IsDecelWing ? decel
            : null;

        // ---- Forces ----

        public float CurrentDownforce =>
            !IsValid ? 0f
            : IsFixedWing ? fixedDownforce
            : Deployed(GetCurrentBehaviour()!.Downforce(Vehicle!.stats.currentSpeed));
        public float CurrentDrag =>
            !IsValid ? 0f
            : IsFixedWing ? fixedDrag
            : Deployed(GetCurrentBehaviour()!.Drag(Vehicle!.stats.currentSpeed));

        /// <summary>The share by which the wing has moved out.</summary>
        float Deployed(float full)
        {
            if (full == 0f)
                return 0f;
            var target = GetCurrentBehaviour()!.LocalPosition(Vehicle!.stats.currentSpeed);
            // A wing that only turns has no way to measure.
            return target == startPosition
                ? IsActive
                    ? full
                    : 0f
                : full * Utility.InverseLerp(startPosition, target, transform!.LocalPosition);
        }

        public static implicit operator bool([NotNullWhen(true)] WingModule? wing) => wing is not null;
    }
}
