namespace Rigwork.Core;

public partial class Vehicle
{
    public partial struct StatsAccess
    {
        internal ref partial struct StepUpdateJob
        {
            /// <summary>Turns sums into averages. The sum of a single wheel already is its average.</summary>
            readonly void AverageSums()
            {
                ref var s = ref stats;
                if (s.frontWheelsCount >= 2)
                {
                    Divide(
                        s.frontWheelsCount,
                        ref s.averageFrontWheelsForwardExtremumSlip,
                        ref s.averageFrontWheelsForwardSlip,
                        ref s.averageFrontWheelsSidewaysExtremumSlip,
                        ref s.averageFrontWheelsSidewaysSlip
                    );
                    Divide(
                        s.frontWheelsCount,
                        ref s.averageFrontWheelsForwardFrictionStiffness,
                        ref s.averageFrontWheelsSidewaysFrictionStiffness
                    );
                    Divide(
                        s.frontLeftWheelsCount,
                        ref s.averageFrontLeftWheelsRadius,
                        ref s.averageFrontLeftWheelsSpeed,
                        ref s.averageFrontLeftWheelsHitPoint
                    );
                    Divide(
                        s.frontCenterWheelsCount,
                        ref s.averageFrontCenterWheelsRadius,
                        ref s.averageFrontCenterWheelsSpeed,
                        ref s.averageFrontCenterWheelsHitPoint
                    );
                    Divide(
                        s.frontRightWheelsCount,
                        ref s.averageFrontRightWheelsRadius,
                        ref s.averageFrontRightWheelsSpeed,
                        ref s.averageFrontRightWheelsHitPoint
                    );
                }
                if (s.rearWheelsCount >= 2)
                {
                    Divide(
                        s.rearWheelsCount,
                        ref s.averageRearWheelsForwardExtremumSlip,
                        ref s.averageRearWheelsForwardSlip,
                        ref s.averageRearWheelsSidewaysExtremumSlip,
                        ref s.averageRearWheelsSidewaysSlip
                    );
                    Divide(
                        s.rearWheelsCount,
                        ref s.averageRearWheelsForwardFrictionStiffness,
                        ref s.averageRearWheelsSidewaysFrictionStiffness
                    );
                    Divide(
                        s.rearLeftWheelsCount,
                        ref s.averageRearLeftWheelsRadius,
                        ref s.averageRearLeftWheelsSpeed,
                        ref s.averageRearLeftWheelsHitPoint
                    );
                    Divide(
                        s.rearCenterWheelsCount,
                        ref s.averageRearCenterWheelsRadius,
                        ref s.averageRearCenterWheelsSpeed,
                        ref s.averageRearCenterWheelsHitPoint
                    );
                    Divide(
                        s.rearRightWheelsCount,
                        ref s.averageRearRightWheelsRadius,
                        ref s.averageRearRightWheelsSpeed,
                        ref s.averageRearRightWheelsHitPoint
                    );
                }
                Divide(
                    s.leftWheelsCount,
                    ref s.averageLeftWheelsForwardExtremumSlip,
                    ref s.averageLeftWheelsForwardSlip,
                    ref s.averageLeftWheelsSidewaysExtremumSlip,
                    ref s.averageLeftWheelsSidewaysSlip
                );
                Divide(
                    s.centerWheelsCount,
                    ref s.averageCenterWheelsForwardExtremumSlip,
                    ref s.averageCenterWheelsForwardSlip,
                    ref s.averageCenterWheelsSidewaysExtremumSlip,
                    ref s.averageCenterWheelsSidewaysSlip
                );
                Divide(
                    s.rightWheelsCount,
                    ref s.averageRightWheelsForwardExtremumSlip,
                    ref s.averageRightWheelsForwardSlip,
                    ref s.averageRightWheelsSidewaysExtremumSlip,
                    ref s.averageRightWheelsSidewaysSlip
                );
                if (s.motorWheelsCount >= 2)
                {
                    Divide(
                        s.motorLeftWheelsCount,
                        ref s.averageMotorLeftWheelsForwardExtremumSlip,
                        ref s.averageMotorLeftWheelsForwardSlip
                    );
                    Divide(s.motorLeftWheelsCount, ref s.averageLeftMotorWheelsSpeed);
                    Divide(
                        s.motorCenterWheelsCount,
                        ref s.averageMotorCenterWheelsForwardExtremumSlip,
                        ref s.averageMotorCenterWheelsForwardSlip
                    );
                    Divide(s.motorCenterWheelsCount, ref s.averageCenterMotorWheelsSpeed);
                    Divide(
                        s.motorRightWheelsCount,
                        ref s.averageMotorRightWheelsForwardExtremumSlip,
                        ref s.averageMotorRightWheelsForwardSlip
                    );
                    Divide(s.motorRightWheelsCount, ref s.averageRightMotorWheelsSpeed);
                    Divide(
                        s.motorWheelsCount,
                        ref s.averageMotorWheelsSidewaysSlip,
                        ref s.averageMotorWheelsSpeed,
                        ref s.averageMotorWheelsRPM,
                        ref s.averageMotorWheelsRadius
                    );
                    Divide(s.motorWheelsCount, ref s.averageMotorWheelsFrictionStiffnessSqr, ref s.wheelTorque);
                }
                Divide(s.nonMotorWheelsCount, ref s.averageNonMotorWheelsSpeed);
                Divide(s.nonSteerWheelsCount, ref s.averageNonSteerWheelsSidewaysSlip);
                Divide(s.steerWheelsCount, ref s.averageSteerWheelsSidewaysSlip);
                if (s.steerWheelsCount >= 2)
                    s.averageSteerWheelsForwardDirection /= s.steerWheelsCount;
                Divide(wheelStats.Length, ref s.averageWheelsRadius, ref s.averageWheelsBrakeTorque, ref s.averageWheelsForwardFriction);
            }

            readonly void DeriveValues()
            {
                ref var s = ref stats;
                s.averageFrontLeftWheelsSpeedAbs = MathF.Abs(s.averageFrontLeftWheelsSpeed);
                s.averageFrontCenterWheelsSpeedAbs = MathF.Abs(s.averageFrontCenterWheelsSpeed);
                s.averageFrontRightWheelsSpeedAbs = MathF.Abs(s.averageFrontRightWheelsSpeed);
                s.averageRearLeftWheelsSpeedAbs = MathF.Abs(s.averageRearLeftWheelsSpeed);
                s.averageRearCenterWheelsSpeedAbs = MathF.Abs(s.averageRearCenterWheelsSpeed);
                s.averageRearRightWheelsSpeedAbs = MathF.Abs(s.averageRearRightWheelsSpeed);
                s.averageMotorWheelsSpeedAbs = MathF.Abs(s.averageMotorWheelsSpeed);
                s.averageLeftMotorWheelsSpeedAbs = MathF.Abs(s.averageLeftMotorWheelsSpeed);
                s.averageCenterMotorWheelsSpeedAbs = MathF.Abs(s.averageCenterMotorWheelsSpeed);
                s.averageRightMotorWheelsSpeedAbs = MathF.Abs(s.averageRightMotorWheelsSpeed);
                s.averageNonMotorWheelsSpeedAbs = MathF.Abs(s.averageNonMotorWheelsSpeed);
                s.averageMotorWheelsRPMAbs = MathF.Abs(s.averageMotorWheelsRPM);

                s.averageWheelsForwardFrictionStiffness = Utility.Average(
                    s.averageFrontWheelsForwardFrictionStiffness,
                    s.averageRearWheelsForwardFrictionStiffness
                );
                s.averageMotorWheelsForwardSlip = Utility.Average(
                    s.averageMotorLeftWheelsForwardSlip,
                    s.averageMotorRightWheelsForwardSlip
                );

                var follow = deltaTime * 5f;
                s.averageMotorWheelsSmoothSidewaysSlip = Utility.Lerp(
                    s.averageMotorWheelsSmoothSidewaysSlip,
                    s.averageMotorWheelsSidewaysSlip,
                    follow
                );
                s.averageFrontWheelsSmoothSidewaysSlip = Utility.Lerp(
                    s.averageFrontWheelsSmoothSidewaysSlip,
                    s.averageFrontWheelsSidewaysSlip,
                    follow
                );
                s.averageRearWheelsSmoothForwardSlip = Utility.Lerp(
                    s.averageRearWheelsSmoothForwardSlip,
                    s.averageRearWheelsForwardSlip,
                    follow
                );
                s.averageRearWheelsSmoothSidewaysSlip = Utility.Lerp(
                    s.averageRearWheelsSmoothSidewaysSlip,
                    s.averageRearWheelsSidewaysSlip,
                    follow
                );
                s.wheelPower = s.isTrailer ? 0f : behaviourAccess.power * s.wheelTorque / behaviourAccess.torque;
            }

            static void Divide(int count, ref float a)
            {
                if (count >= 2)
                    a /= count;
            }

            static void Divide(int count, ref float a, ref float b)
            {
                if (count >= 2)
                {
                    a /= count;
                    b /= count;
                }
            }

            static void Divide(int count, ref float a, ref float b, ref float c)
            {
                if (count >= 2)
                {
                    a /= count;
                    b /= count;
                    c /= count;
                }
            }

            static void Divide(int count, ref float a, ref float b, ref float c, ref float d)
            {
                if (count >= 2)
                {
                    a /= count;
                    b /= count;
                    c /= count;
                    d /= count;
                }
            }

            static void Divide(int count, ref float a, ref float b, ref Vector3 c)
            {
                if (count >= 2)
                {
                    a /= count;
                    b /= count;
                    c /= count;
                }
            }
        }
    }
}
