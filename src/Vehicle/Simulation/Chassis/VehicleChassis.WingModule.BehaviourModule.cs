using System.Diagnostics.CodeAnalysis;

namespace Rigwork.Core;

public partial class VehicleChassis
{
    public sealed partial class WingModule
    {
        /// <summary>
        /// Pose and forces of the wing for one trigger: speed, brake, steering or deceleration. The "Alt" values apply above the speed
        /// range; for the steering trigger, the "Alt" pose is the one at full left lock.
        /// </summary>
        public sealed class BehaviourModule(VehicleChassis? chassis, int wingIndex)
        {
            public Interpolation interpolation;

            /// <summary>In seconds if linear, or a rate per second if logarithmic.</summary>
            public float interpolationTime = 1f;

            public float interpolationTimeAlt = 1f;

            /// <summary>Pedal position, 0 to 1, or steering angle, in degrees, above which the wing moves.</summary>
            public float activationThreshold;

            public float downforce = 100f;
            public float downforceAlt = 100f;
            public float drag = 0.01f;
            public float dragAlt = 0.01f;

            /// <summary>In meters, relative to the wing's parent.</summary>
            public Vector3 localPosition;

            /// <summary>Euler angles in degrees, relative to the wing's parent.</summary>
            public Vector3 localRotation;

            public Vector3 localPositionAlt;
            public Vector3 localRotationAlt;

            /// <summary>In km/h. The wing stays at rest below the minimum, and uses the "Alt" values above the maximum.</summary>
            public Utility.Interval speedRange = new(100f, float.PositiveInfinity);

            internal VehicleChassis? chassis = chassis;
            internal int wingIndex = wingIndex;

            bool IsSteer =>
                chassis is not null && wingIndex >= 0 && wingIndex < chassis.wings.Length && chassis.wings[wingIndex].steer == this;

            bool IsAbove(float speed) => float.IsFinite(speedRange.max) && speed > speedRange.max;

            public Vector3 LocalPosition(float speed)
            {
                if (IsSteer)
                    return Utility.LerpUnclamped(
                        localPositionAlt,
                        localPosition,
                        SteerShare(chassis!.VehicleInstance!.inputs.SteeringWheel)
                    );
                return IsAbove(speed) ? localPositionAlt : localPosition;
            }

            public Vector3 LocalRotation(float speed)
            {
                if (IsSteer)
                    return Utility.LerpUnclamped(localRotationAlt, localRotation, SteerShare(chassis!.VehicleInstance!.stats.steerAngle));
                return IsAbove(speed) ? localRotationAlt : localRotation;
            }

            public float InterpolationTime(float speed) => IsAbove(speed) && !IsSteer ? interpolationTimeAlt : interpolationTime;

            public float Downforce(float speed) => IsAbove(speed) ? downforceAlt : downforce;

            public float Drag(float speed) => IsAbove(speed) ? dragAlt : drag;

            /// <summary>Returns the steering as a share: 0 full left, 0.5 straight, 1 full right.</summary>
            float SteerShare(float steering)
            {
                var strength =
                    activationThreshold == 1f
                        ? 0f
                        : Utility.Clamp01((MathF.Abs(steering) - activationThreshold) / (1f - activationThreshold));
                return Utility.Clamp01(((steering < 0f ? -strength : strength) + 1f) * 0.5f);
            }

            public static implicit operator bool([NotNullWhen(true)] BehaviourModule? module) => module is not null;
        }
    }
}
