using System.Diagnostics.CodeAnalysis;

namespace Rigwork.Core;

public partial class VehicleChassis
{
    public sealed partial class WingModule
    {
        /// <summary>
        /// Where the wing goes for one reason to move, and what it does there. The "Alt" values hold above the speed
        /// range, and for a steering wing on the left.
        /// </summary>
        public sealed class BehaviourModule(VehicleChassis? chassis, int wingIndex)
        {
            public Interpolation interpolation;

            /// <summary>Linear: seconds; logarithmic: rate per second.</summary>
            public float interpolationTime = 1f,
                interpolationTimeAlt = 1f;

            /// <summary>Pedal or steer angle from which it moves.</summary>
            public float activationThreshold;
            public float downforce = 100f,
                downforceAlt = 100f;
            public float drag = 0.01f,
                dragAlt = 0.01f;

            /// <summary>Metres and degrees, under the wing's parent.</summary>
            public Vector3 localPosition,
                localRotation,
                localPositionAlt,
                localRotationAlt;

            /// <summary>km/h.</summary>
            public Utility.Interval speedRange = new(100f, float.PositiveInfinity);
            internal VehicleChassis? chassis = chassis;
            internal int wingIndex = wingIndex;

            bool IsSteer =>
                chassis is not null && wingIndex >= 0 && wingIndex < chassis.wings.Length && chassis.wings[wingIndex].steer == this;

            bool IsAbove(float speed) => float.IsFinite(speedRange.max) && speed > speedRange.max;

            public Vector3 LocalPosition(float speed) =>
                IsSteer ? Utility.LerpUnclamped(localPositionAlt, localPosition, SteerShare(chassis!.VehicleInstance!.inputs.SteeringWheel))
                : IsAbove(speed) ? localPositionAlt
                : localPosition;

            public Vector3 LocalRotation(float speed) =>
                IsSteer ? Utility.LerpUnclamped(localRotationAlt, localRotation, SteerShare(chassis!.VehicleInstance!.stats.steerAngle))
                : IsAbove(speed) ? localRotationAlt
                : localRotation;

            public float InterpolationTime(float speed) => IsAbove(speed) && !IsSteer ? interpolationTimeAlt : interpolationTime;

            public float Downforce(float speed) => IsAbove(speed) ? downforceAlt : downforce;

            public float Drag(float speed) => IsAbove(speed) ? dragAlt : drag;

            /// <summary>0 full left, 0.5 straight, 1 full right.</summary>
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
