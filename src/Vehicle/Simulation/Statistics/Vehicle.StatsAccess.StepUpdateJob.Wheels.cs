/*
 * Adds up what the wheels report in one physics step, so that the rest of the job can work with
 * totals for groups of wheels. ClearSums resets the totals in the shared stats, then Add runs once
 * for each wheel and puts its values into the groups it belongs to: axle, side, corner, driven or
 * not, steered or not. The static helpers do the adding for groups that share the same set of
 * fields. Until AverageSums runs after the last wheel, the fields named average hold plain sums,
 * so nothing in between should read them as averages.
 */
namespace Rigwork.Core;

public partial class Vehicle
{
    public partial struct StatsAccess
    {
        internal ref partial struct StepUpdateJob
        {
            /// <summary>
            /// The stats keep their values from the last step, so each total that Add increases
            /// must be reset here first. If a counter were left out, a car with four wheels on the
            /// ground would show 4 after one step and 8 after the next. A new total in Add needs a
            /// matching line here. The counters in groundsAppearance are not reset here.
            /// </summary>
            readonly void ClearSums()
            {
                // A ref local, so the writes reach the caller's stats; a plain local would be a
                // copy and lose them. The method can still be readonly, because it writes through
                // the reference and leaves the job's own fields alone.
                ref var s = ref stats;
                s.averageFrontLeftWheelsHitPoint =
                    s.averageFrontCenterWheelsHitPoint =
                    s.averageFrontRightWheelsHitPoint =
                    s.averageRearLeftWheelsHitPoint =
                        Vector3.Zero;
                s.averageRearCenterWheelsHitPoint = s.averageRearRightWheelsHitPoint = s.averageSteerWheelsForwardDirection = Vector3.Zero;
                // Only the counts of wheels in contact start again. The layout counts with similar
                // names, such as frontWheelsCount, stay as they are, because they don't change
                // from step to step.
                s.groundedWheelsCount =
                    s.groundedSteerWheelsCount =
                    s.groundedNonSteerWheelsCount =
                    s.groundedMotorWheelsCount =
                    s.groundedFrontWheelsCount =
                    s.groundedRearWheelsCount =
                        0;
                s.groundedFrontLeftWheelsCount =
                    s.groundedFrontCenterWheelsCount =
                    s.groundedFrontRightWheelsCount =
                    s.groundedRearLeftWheelsCount =
                    s.groundedRearCenterWheelsCount =
                    s.groundedRearRightWheelsCount =
                        0;
                s.offRoadingWheelsCount =
                    s.offRoadingMotorWheelsCount =
                    s.offRoadingFrontWheelsCount =
                    s.offRoadingRearWheelsCount =
                    s.offRoadingFrontLeftWheelsCount =
                        0;
                s.offRoadingFrontCenterWheelsCount =
                    s.offRoadingFrontRightWheelsCount =
                    s.offRoadingRearLeftWheelsCount =
                    s.offRoadingRearCenterWheelsCount =
                    s.offRoadingRearRightWheelsCount =
                        0;
                s.averageFrontWheelsForwardFrictionStiffness = s.averageFrontWheelsSidewaysFrictionStiffness = 0f;
                s.averageRearWheelsForwardFrictionStiffness = s.averageRearWheelsSidewaysFrictionStiffness = 0f;
                s.averageWheelsForwardFriction = s.averageMotorWheelsFrictionStiffnessSqr = 0f;
                s.averageFrontWheelsForwardExtremumSlip =
                    s.averageFrontWheelsForwardSlip =
                    s.averageFrontWheelsSidewaysExtremumSlip =
                    s.averageFrontWheelsSidewaysSlip =
                        0f;
                s.averageRearWheelsForwardExtremumSlip =
                    s.averageRearWheelsForwardSlip =
                    s.averageRearWheelsSidewaysExtremumSlip =
                    s.averageRearWheelsSidewaysSlip =
                        0f;
                s.averageLeftWheelsForwardExtremumSlip =
                    s.averageLeftWheelsForwardSlip =
                    s.averageLeftWheelsSidewaysExtremumSlip =
                    s.averageLeftWheelsSidewaysSlip =
                        0f;
                s.averageCenterWheelsForwardExtremumSlip =
                    s.averageCenterWheelsForwardSlip =
                    s.averageCenterWheelsSidewaysExtremumSlip =
                    s.averageCenterWheelsSidewaysSlip =
                        0f;
                s.averageRightWheelsForwardExtremumSlip =
                    s.averageRightWheelsForwardSlip =
                    s.averageRightWheelsSidewaysExtremumSlip =
                    s.averageRightWheelsSidewaysSlip =
                        0f;
                s.averageMotorLeftWheelsForwardExtremumSlip = s.averageMotorLeftWheelsForwardSlip = s.averageLeftMotorWheelsSpeed = 0f;
                s.averageMotorCenterWheelsForwardExtremumSlip =
                    s.averageMotorCenterWheelsForwardSlip =
                    s.averageCenterMotorWheelsSpeed =
                        0f;
                s.averageMotorRightWheelsForwardExtremumSlip = s.averageMotorRightWheelsForwardSlip = s.averageRightMotorWheelsSpeed = 0f;
                s.averageMotorWheelsSidewaysSlip = s.averageSteerWheelsSidewaysSlip = s.averageNonSteerWheelsSidewaysSlip = 0f;
                // The matching Abs fields are not totals of Add, so they are left alone and still
                // hold their last value at this point.
                s.averageFrontLeftWheelsSpeed =
                    s.averageFrontCenterWheelsSpeed =
                    s.averageFrontRightWheelsSpeed =
                    s.averageRearLeftWheelsSpeed =
                    s.averageRearCenterWheelsSpeed =
                    s.averageRearRightWheelsSpeed =
                        0f;
                s.averageFrontLeftWheelsRadius =
                    s.averageFrontCenterWheelsRadius =
                    s.averageFrontRightWheelsRadius =
                    s.averageRearLeftWheelsRadius =
                    s.averageRearCenterWheelsRadius =
                    s.averageRearRightWheelsRadius =
                        0f;
                s.averageMotorWheelsSpeed = s.averageNonMotorWheelsSpeed = s.averageMotorWheelsRPM = s.averageMotorWheelsRadius = 0f;
                s.averageWheelsRadius = s.averageWheelsBrakeTorque = s.wheelTorque = 0f;
                // Flags that mean "any wheel" start false and are combined with OR; flags that
                // mean "all wheels" start true and are combined with AND. Starting the latter at
                // false would keep them false forever. Without any wheels, they keep these start
                // values.
                s.isGrounded = false;
                s.isFullyGrounded = true;
                s.isOffRoading = false;
                s.isFullyOffRoading = true;
            }

            /// <summary>
            /// Adds one wheel to its groups. The wheel and the state must describe the same wheel,
            /// and ClearSums must have run in this step. A wheel counts in several groups at once:
            /// a steered, undriven wheel at the front left goes into the front, left, front left,
            /// non-motor and steer totals, and into those for the whole car.
            /// </summary>
            readonly void Add(in VehicleWheel.WheelAccess wheel, in VehicleWheel.WheelStatsAccess state)
            {
                ref var s = ref stats;
                // As 1 or 0, the flags can be added straight to any counter without a branch for
                // each group.
                var grounded = state.isGrounded ? 1 : 0;
                var offRoad = state.isOffRoading ? 1 : 0;
                // World positions of different wheels can't be averaged usefully while the car
                // moves, so the point is first converted with the wheel's own position, rotation
                // and scale. The result tells where the contact lies relative to the wheel.
                var hitPoint = Utility.PointWorldToLocal(state.hitPoint, state.position, state.rotation, state.scale);

                // There are just two axle groups: a wheel that isn't a front wheel counts as a
                // rear wheel, including those on middle axles.
                if (wheel.IsFrontWheel)
                {
                    s.averageFrontWheelsForwardFrictionStiffness += state.forwardFrictionStiffness;
                    s.averageFrontWheelsSidewaysFrictionStiffness += state.sidewaysFrictionStiffness;
                    s.groundedFrontWheelsCount += grounded;
                    s.offRoadingFrontWheelsCount += offRoad;
                    AddSlips(
                        wheel,
                        state,
                        ref s.averageFrontWheelsForwardExtremumSlip,
                        ref s.averageFrontWheelsForwardSlip,
                        ref s.averageFrontWheelsSidewaysExtremumSlip,
                        ref s.averageFrontWheelsSidewaysSlip
                    );
                    // Left is tested first, then right; a wheel that is neither counts as center.
                    // So each wheel lands in exactly one corner. The side groups further down use
                    // the same order, which keeps corners and sides consistent.
                    if (wheel.IsLeftWheel)
                        AddToCorner(
                            state,
                            hitPoint,
                            ref s.averageFrontLeftWheelsRadius,
                            ref s.averageFrontLeftWheelsSpeed,
                            ref s.groundedFrontLeftWheelsCount,
                            ref s.offRoadingFrontLeftWheelsCount,
                            ref s.averageFrontLeftWheelsHitPoint
                        );
                    else if (wheel.IsRightWheel)
                        AddToCorner(
                            state,
                            hitPoint,
                            ref s.averageFrontRightWheelsRadius,
                            ref s.averageFrontRightWheelsSpeed,
                            ref s.groundedFrontRightWheelsCount,
                            ref s.offRoadingFrontRightWheelsCount,
                            ref s.averageFrontRightWheelsHitPoint
                        );
                    else
                        AddToCorner(
                            state,
                            hitPoint,
                            ref s.averageFrontCenterWheelsRadius,
                            ref s.averageFrontCenterWheelsSpeed,
                            ref s.groundedFrontCenterWheelsCount,
                            ref s.offRoadingFrontCenterWheelsCount,
                            ref s.averageFrontCenterWheelsHitPoint
                        );
                }
                else
                {
                    // Mirrors the front branch with the rear fields. A total added to one branch
                    // usually needs its counterpart in the other.
                    s.averageRearWheelsForwardFrictionStiffness += state.forwardFrictionStiffness;
                    s.averageRearWheelsSidewaysFrictionStiffness += state.sidewaysFrictionStiffness;
                    s.groundedRearWheelsCount += grounded;
                    s.offRoadingRearWheelsCount += offRoad;
                    AddSlips(
                        wheel,
                        state,
                        ref s.averageRearWheelsForwardExtremumSlip,
                        ref s.averageRearWheelsForwardSlip,
                        ref s.averageRearWheelsSidewaysExtremumSlip,
                        ref s.averageRearWheelsSidewaysSlip
                    );
                    if (wheel.IsLeftWheel)
                        AddToCorner(
                            state,
                            hitPoint,
                            ref s.averageRearLeftWheelsRadius,
                            ref s.averageRearLeftWheelsSpeed,
                            ref s.groundedRearLeftWheelsCount,
                            ref s.offRoadingRearLeftWheelsCount,
                            ref s.averageRearLeftWheelsHitPoint
                        );
                    else if (wheel.IsRightWheel)
                        AddToCorner(
                            state,
                            hitPoint,
                            ref s.averageRearRightWheelsRadius,
                            ref s.averageRearRightWheelsSpeed,
                            ref s.groundedRearRightWheelsCount,
                            ref s.offRoadingRearRightWheelsCount,
                            ref s.averageRearRightWheelsHitPoint
                        );
                    else
                        AddToCorner(
                            state,
                            hitPoint,
                            ref s.averageRearCenterWheelsRadius,
                            ref s.averageRearCenterWheelsSpeed,
                            ref s.groundedRearCenterWheelsCount,
                            ref s.offRoadingRearCenterWheelsCount,
                            ref s.averageRearCenterWheelsHitPoint
                        );
                }

                // Groups the wheels a second time, now by side and regardless of axle. The same
                // slip therefore counts once for the axle and once for the side, so axle and side
                // totals must not be added together.
                if (wheel.IsLeftWheel)
                {
                    AddSlips(
                        wheel,
                        state,
                        ref s.averageLeftWheelsForwardExtremumSlip,
                        ref s.averageLeftWheelsForwardSlip,
                        ref s.averageLeftWheelsSidewaysExtremumSlip,
                        ref s.averageLeftWheelsSidewaysSlip
                    );
                    // Called for undriven wheels too; AddDrive itself skips them.
                    AddDrive(
                        wheel,
                        state,
                        ref s.averageMotorLeftWheelsForwardExtremumSlip,
                        ref s.averageMotorLeftWheelsForwardSlip,
                        ref s.averageLeftMotorWheelsSpeed
                    );
                }
                else if (wheel.IsRightWheel)
                {
                    AddSlips(
                        wheel,
                        state,
                        ref s.averageRightWheelsForwardExtremumSlip,
                        ref s.averageRightWheelsForwardSlip,
                        ref s.averageRightWheelsSidewaysExtremumSlip,
                        ref s.averageRightWheelsSidewaysSlip
                    );
                    AddDrive(
                        wheel,
                        state,
                        ref s.averageMotorRightWheelsForwardExtremumSlip,
                        ref s.averageMotorRightWheelsForwardSlip,
                        ref s.averageRightMotorWheelsSpeed
                    );
                }
                else
                {
                    AddSlips(
                        wheel,
                        state,
                        ref s.averageCenterWheelsForwardExtremumSlip,
                        ref s.averageCenterWheelsForwardSlip,
                        ref s.averageCenterWheelsSidewaysExtremumSlip,
                        ref s.averageCenterWheelsSidewaysSlip
                    );
                    AddDrive(
                        wheel,
                        state,
                        ref s.averageMotorCenterWheelsForwardExtremumSlip,
                        ref s.averageMotorCenterWheelsForwardSlip,
                        ref s.averageCenterMotorWheelsSpeed
                    );
                }

                // Totals for all driven wheels together, apart from those that AddDrive keeps for
                // each side.
                if (wheel.isMotorWheel)
                {
                    s.groundedMotorWheelsCount += grounded;
                    s.offRoadingMotorWheelsCount += offRoad;
                    s.averageMotorWheelsSidewaysSlip += state.sidewaysSlip;
                    s.averageMotorWheelsSpeed += state.speed;
                    s.averageMotorWheelsRPM += state.rpm;
                    s.averageMotorWheelsRadius += state.currentRadius;
                    // Multiplies for each wheel before adding, which differs from multiplying two
                    // averages. With stiffness 1 and 1 on one wheel and 2 and 2 on another, the
                    // sum is 1 + 4 = 5, or 2.5 per wheel, while the product of the averages would
                    // be 1.5 × 1.5 = 2.25.
                    s.averageMotorWheelsFrictionStiffnessSqr += state.forwardFrictionStiffness * state.sidewaysFrictionStiffness;
                    // Torque of the driven wheels only, added up like the other totals although
                    // its name doesn't say average.
                    s.wheelTorque += state.motorTorque;
                }
                else
                    s.averageNonMotorWheelsSpeed += state.speed;

                if (wheel.isSteerWheel)
                {
                    // Adds vectors rather than angles, so there is no trouble with angles that
                    // wrap around. Two equally long directions turned by 10° and 14° give a sum
                    // that points at 12°; its length grows with the number of wheels.
                    s.averageSteerWheelsForwardDirection += state.forwardDir;
                    s.averageSteerWheelsSidewaysSlip += state.sidewaysSlip;
                    s.groundedSteerWheelsCount += grounded;
                }
                else
                {
                    s.averageNonSteerWheelsSidewaysSlip += state.sidewaysSlip;
                    s.groundedNonSteerWheelsCount += grounded;
                }

                // With three of four wheels on the ground, isGrounded ends up true,
                // isFullyGrounded false and groundedWheelsCount 3. The off-road flags work the
                // same way.
                s.isGrounded |= state.isGrounded;
                s.isFullyGrounded &= state.isGrounded;
                s.isOffRoading |= state.isOffRoading;
                s.isFullyOffRoading &= state.isOffRoading;
                s.groundedWheelsCount += grounded;
                s.offRoadingWheelsCount += offRoad;
                // Each wheel on the ground casts one vote for its ground, which ChooseGround
                // counts after the loop. Wheels in the air must not vote, or ChooseGround could
                // not report −1 for a jump. Only the upper bound is checked, so the index has to
                // be 0 or more.
                if (state.isGrounded && state.clampedCurrentGroundIndex < groundsAppearance.Length)
                    groundsAppearance[state.clampedCurrentGroundIndex]++;

                // Looks up the friction for the size of the slip, so slips of 0.3 and −0.3 are
                // both evaluated at 0.3 and don't cancel out, unlike in the slip totals.
                s.averageWheelsForwardFriction += VehicleUtilityExtensions.ApproximateEvaluation(
                    state.currentWheelColliderForwardFriction,
                    MathF.Abs(state.forwardSlip)
                );
                // Uses the radius from the wheel itself, while the corner and motor totals use
                // currentRadius from the state, so the averages can differ even if they cover the
                // same wheels.
                s.averageWheelsRadius += wheel.radius;
                s.averageWheelsBrakeTorque += state.brakeTorque;
            }

            /// <summary>
            /// Serves the front, rear, left, center and right groups; the caller picks the group
            /// through the ref arguments. All four are floats, so the compiler won't notice if two
            /// are swapped. Slips keep their sign: 0.2 on one wheel and −0.2 on another add up to
            /// 0.
            /// </summary>
            static void AddSlips(
                in VehicleWheel.WheelAccess wheel,
                in VehicleWheel.WheelStatsAccess state,
                ref float forwardPeak,
                ref float forward,
                ref float sidewaysPeak,
                ref float sideways
            )
            {
                // The forward peak comes from the state and the sideways peak from the wheel,
                // which is why both are passed in.
                forwardPeak += state.currentWheelColliderForwardFriction.extremumSlip;
                forward += state.forwardSlip;
                sidewaysPeak += wheel.wheelColliderSidewaysFriction.extremumSlip;
                sideways += state.sidewaysSlip;
            }

            /// <summary>
            /// Adds a wheel to the driven wheels of its side. The sums cover only driven wheels, so
            /// they have to be divided by counts such as motorLeftWheelsCount, not leftWheelsCount.
            /// </summary>
            static void AddDrive(
                in VehicleWheel.WheelAccess wheel,
                in VehicleWheel.WheelStatsAccess state,
                ref float forwardPeak,
                ref float forward,
                ref float speed
            )
            {
                // Keeps free-rolling wheels out of the sums. On a car with front-wheel drive, the
                // rear left wheel adds nothing here, so it can't hide wheelspin at the front left.
                if (!wheel.isMotorWheel)
                    return;
                forwardPeak += state.currentWheelColliderForwardFriction.extremumSlip;
                forward += state.forwardSlip;
                speed += state.speed;
            }

            /// <summary>
            /// Adds a wheel to one of the six corners. The hit point must already be in the wheel's
            /// local space, as Add converts it once for whichever corner is chosen.
            /// </summary>
            static void AddToCorner(
                in VehicleWheel.WheelStatsAccess state,
                Vector3 hitPoint,
                ref float radius,
                ref float speed,
                ref int grounded,
                ref int offRoad,
                ref Vector3 hitPoints
            )
            {
                // Radius, speed and hit point are added whether or not the wheel touches the
                // ground; only the two counters depend on its contact.
                radius += state.currentRadius;
                speed += state.speed;
                if (state.isGrounded)
                    grounded++;
                if (state.isOffRoading)
                    offRoad++;
                hitPoints += hitPoint;
            }
        }
    }
}
