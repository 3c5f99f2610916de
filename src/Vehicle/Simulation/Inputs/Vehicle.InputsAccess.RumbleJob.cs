namespace Rigwork.Core;

public partial class Vehicle
{
    public partial struct InputsAccess
    {
        /// <summary>
        /// Computes the strength of the gamepad's two motors from the strongest cause, such as speed or slip. With leveled rumble, a cause
        /// has a gradual strength; otherwise it is on or off.
        /// </summary>
        internal ref struct RumbleJob
        {
            public ref InputsAccess inputs;
            public ref readonly StatsAccess stats;
            public VehicleCameraAccess camera;
            public ToolkitSettings settings;

            /// <summary>Speed, in km/h, at which rough ground vibrates at full strength.</summary>
            public float idleMaximumSpeed;

            public float fullNOSBoost;

            readonly bool IsLeveled => settings.useGamepadLevelledRumble;
            readonly bool HasSides => stats.leftWheelsCount + stats.rightWheelsCount > 0;

            public readonly void Execute()
            {
                ref var r = ref inputs;
                ref readonly var s = ref stats;
                var isSeparate = settings.useSeparateGamepadRumbleSides && r.usingGamepadInput;

                var speed = IsOn(ToolkitSettings.GamepadRumbleMask.Speed) ? SpeedLevel() : 0f;
                r.speedLeftSideRumble = r.speedRightSideRumble = speed;

                var isOffRoadOn = IsOn(ToolkitSettings.GamepadRumbleMask.OffRoad);
                if (!isOffRoadOn)
                    r.offRoadRumbleMultiplier = 0f;
                else
                    r.offRoadRumbleMultiplier = IsLeveled
                        ? Utility.Clamp01(s.currentSpeed / idleMaximumSpeed)
                        : Utility.BoolToNumber(s.currentSpeed >= idleMaximumSpeed);
                var (offRoadLeft, offRoadRight) = isOffRoadOn ? OffRoad(isSeparate) : default;
                r.offRoadLeftSideRumble = offRoadLeft * r.offRoadRumbleMultiplier;
                r.offRoadRightSideRumble = offRoadRight * r.offRoadRumbleMultiplier;

                if (!IsOn(ToolkitSettings.GamepadRumbleMask.NOS))
                    r.nosRumble = 0f;
                else if (!IsLeveled)
                    r.nosRumble = Utility.BoolToNumber(s.isNOSActive);
                else if (fullNOSBoost > 0f)
                    r.nosRumble = s.NOSBoost / fullNOSBoost;
                else
                    r.nosRumble = 0f;
                r.sidewaysSlipSideRumble = IsOn(ToolkitSettings.GamepadRumbleMask.SidewaysSlip) ? SidewaysLevel() : 0f;

                (r.forwardSlipLeftSideRumble, r.forwardSlipRightSideRumble) = !IsOn(ToolkitSettings.GamepadRumbleMask.ForwardSlip)
                    ? default
                    : Sides(
                        isSeparate,
                        s.motorCenterWheelsCount > 0,
                        Slip(
                            s.averageMotorLeftWheelsForwardExtremumSlip,
                            s.averageMotorLeftWheelsForwardSlip * Sign(s.averageLeftMotorWheelsSpeed)
                        ),
                        Slip(
                            s.averageMotorCenterWheelsForwardExtremumSlip,
                            s.averageMotorCenterWheelsForwardSlip * Sign(s.averageCenterMotorWheelsSpeed)
                        ),
                        Slip(
                            s.averageMotorRightWheelsForwardExtremumSlip,
                            s.averageMotorRightWheelsForwardSlip * Sign(s.averageRightMotorWheelsSpeed)
                        )
                    );
                (r.brakeSlipLeftSideRumble, r.brakeSlipRightSideRumble) = !IsOn(ToolkitSettings.GamepadRumbleMask.BrakeSlip)
                    ? default
                    : Sides(
                        isSeparate,
                        s.centerWheelsCount > 0,
                        Slip(
                            s.averageLeftWheelsForwardExtremumSlip,
                            -s.averageLeftWheelsForwardSlip * Sign(s.averageFrontLeftWheelsSpeed + s.averageRearLeftWheelsSpeed)
                        ),
                        Slip(
                            s.averageCenterWheelsForwardExtremumSlip,
                            -s.averageCenterWheelsForwardSlip * Sign(s.averageFrontCenterWheelsSpeed + s.averageRearCenterWheelsSpeed)
                        ),
                        Slip(
                            s.averageRightWheelsForwardExtremumSlip,
                            -s.averageRightWheelsForwardSlip * Sign(s.averageFrontRightWheelsSpeed + s.averageRearRightWheelsSpeed)
                        )
                    );

                var left = Utility.Max(
                    r.offRoadLeftSideRumble,
                    speed,
                    r.nosRumble,
                    r.sidewaysSlipSideRumble,
                    r.forwardSlipLeftSideRumble,
                    r.brakeSlipLeftSideRumble
                );
                var right = Utility.Max(
                    r.offRoadRightSideRumble,
                    speed,
                    r.nosRumble,
                    r.sidewaysSlipSideRumble,
                    r.forwardSlipRightSideRumble,
                    r.brakeSlipRightSideRumble
                );
                r.mobileRumble = isSeparate ? 0f : left;
                if (isSeparate)
                    (r.gamepadLeftSideRumble, r.gamepadRightSideRumble) = (left, right);
                else
                    r.gamepadLeftSideRumble = r.gamepadRightSideRumble = r.usingMobileInput ? 0f : left;
            }

            /// <summary>Returns whether a cause is enabled, by the camera's own shaking or by the mask in the settings.</summary>
            readonly bool IsOn(ToolkitSettings.GamepadRumbleMask cause)
            {
                if (settings.gamepadRumbleType == ToolkitSettings.GamepadRumbleType.Independent)
                    return (settings.gamepadRumbleMask & cause) != 0;
                return cause switch
                {
                    ToolkitSettings.GamepadRumbleMask.Speed => camera.HasFollowerFeature(VehicleCamera.FollowerFeature.SpeedShaking)
                        || camera.HasPivotFeature(VehicleCamera.PivotFeature.SpeedShaking),
                    ToolkitSettings.GamepadRumbleMask.OffRoad => camera.HasFollowerFeature(VehicleCamera.FollowerFeature.OffRoadShaking)
                        || camera.HasPivotFeature(VehicleCamera.PivotFeature.OffRoadShaking),
                    ToolkitSettings.GamepadRumbleMask.NOS => camera.HasFollowerFeature(VehicleCamera.FollowerFeature.NOSShaking)
                        || camera.HasPivotFeature(VehicleCamera.PivotFeature.NOSShaking),
                    ToolkitSettings.GamepadRumbleMask.SidewaysSlip => camera.HasFollowerFeature(
                        VehicleCamera.FollowerFeature.SidewaysSlipShaking
                    ),
                    ToolkitSettings.GamepadRumbleMask.ForwardSlip => camera.HasFollowerFeature(
                        VehicleCamera.FollowerFeature.ForwardSlipShaking
                    ),
                    ToolkitSettings.GamepadRumbleMask.BrakeSlip => camera.HasFollowerFeature(
                        VehicleCamera.FollowerFeature.BrakeSlipShaking
                    ),
                    _ => false,
                };
            }

            readonly float SpeedLevel()
            {
                var interval =
                    settings.gamepadRumbleType == ToolkitSettings.GamepadRumbleType.FollowCamera
                        ? camera.shakeSpeedInterval
                        : settings.GamepadRumbleSpeedInterval;
                return IsLeveled ? interval.InverseLerp(stats.currentSpeed) : Utility.BoolToNumber(stats.currentSpeed >= interval.min);
            }

            readonly float SidewaysLevel()
            {
                var slip = Utility.Average(MathF.Abs(stats.averageFrontWheelsSidewaysSlip), MathF.Abs(stats.averageRearWheelsSidewaysSlip));
                return IsLeveled
                    ? slip
                    : Utility.BoolToNumber(
                        slip
                            >= Utility.Average(
                                MathF.Abs(stats.averageFrontWheelsSidewaysExtremumSlip),
                                MathF.Abs(stats.averageRearWheelsSidewaysExtremumSlip)
                            )
                    );
            }

            readonly (float Left, float Right) OffRoad(bool isSeparate)
            {
                int left = stats.offRoadingFrontLeftWheelsCount + stats.offRoadingRearLeftWheelsCount;
                int center = stats.offRoadingFrontCenterWheelsCount + stats.offRoadingRearCenterWheelsCount;
                int right = stats.offRoadingFrontRightWheelsCount + stats.offRoadingRearRightWheelsCount;
                // With leveled rumble, a side counts only if all of its wheels are off the road.
                if (IsLeveled && isSeparate)
                    return Sides(
                        true,
                        stats.centerWheelsCount > 0,
                        AreAll(left, stats.leftWheelsCount),
                        AreAll(center, stats.centerWheelsCount),
                        AreAll(right, stats.rightWheelsCount)
                    );
                if (IsLeveled)
                    return Both(AreAll(left + center + right, stats.leftWheelsCount + stats.centerWheelsCount + stats.rightWheelsCount));
                return isSeparate
                    ? (Utility.BoolToNumber(left + center > 0), Utility.BoolToNumber(right + center > 0))
                    : Both(Utility.BoolToNumber(stats.isOffRoading));
            }

            /// <summary>
            /// Combines the levels of the left, center, and right wheels into one level for each side. Center wheels count for both sides.
            /// </summary>
            readonly (float Left, float Right) Sides(bool isSeparate, bool hasCenter, float left, float center, float right)
            {
                if (!IsLeveled)
                {
                    if (!hasCenter)
                        center = 0f;
                    return isSeparate ? (MathF.Max(left, center), MathF.Max(right, center)) : Both(Utility.Max(left, center, right));
                }
                if (!isSeparate)
                    left = right = Utility.Average(left, right);
                if (!hasCenter)
                    return (left, right);
                return HasSides ? (Utility.Average(left, center), Utility.Average(right, center)) : Both(center);
            }

            /// <summary>Returns how far the slip exceeds the tire's optimum.</summary>
            readonly float Slip(float extremum, float slip) =>
                IsLeveled ? Utility.InverseLerp(extremum, 1f, slip) : Utility.BoolToNumber(extremum <= slip);

            static float AreAll(int some, int all) => all > 0 && some == all ? 1f : 0f;

            static (float, float) Both(float level) => (level, level);

            static float Sign(float value) => MathF.Sign(value);
        }
    }
}
