/*
 * Turns the state of the body, wheels, gearbox and inputs into the car's telemetry for one step.
 * Execute runs the stages in a fixed order, and they pass their results on only through the shared
 * stats, so a stage may rely on fields that an earlier one wrote. Fields not yet overwritten still
 * hold values from the last step.
 */
namespace Rigwork.Core;

public partial class Vehicle
{
    public partial struct StatsAccess
    {
        /// <summary>
        /// Computes the new telemetry in one pass over the wheels, followed by the engine. It works on plain values, so it can run without
        /// a car. The state of the last step is read from <see cref="stats"/>.
        /// </summary>
        internal ref partial struct StepUpdateJob
        {
            public ref StatsAccess stats;
            /// <summary>
            /// Needs at least as many entries as wheelStats, whose length controls the loop in
            /// Execute.
            /// </summary>
            public ReadOnlySpan<VehicleWheel.WheelAccess> wheelsAccess;

            /// <summary>In the order of <see cref="wheelsAccess"/>.</summary>
            public ReadOnlySpan<VehicleWheel.WheelStatsAccess> wheelStats;

            /// <summary>One counter for each ground. Must be zero at the start.</summary>
            public Span<int> groundsAppearance;

            public ref readonly VehicleEngineAccess engineAccess;
            public ref readonly BehaviourAccess behaviourAccess;
            public ref readonly TransmissionAccess transmissionAccess;
            public ref readonly InputsAccess inputs;

            /// <summary>In seconds.</summary>
            public float deltaTime;

            /// <summary>In m/s².</summary>
            public float gravity;

            /// <summary>In kg.</summary>
            public float mass;

            public uint randomSeed;

            /// <summary>
            /// The order matters: UpdateAirTime and ChooseGround need the finished counts, and
            /// UpdateMotionState needs the speed targets. Trailers stop before the engine stage.
            /// </summary>
            public void Execute()
            {
                ReadBody();
                ClearSums();
                for (var i = 0; i < wheelStats.Length; i++)
                    Add(wheelsAccess[i], wheelStats[i]);
                UpdateAirTime();
                ChooseGround();
                AverageSums();
                DeriveValues();
                UpdateSpeedTargets();
                UpdateMotionState();
                if (stats.isTrailer)
                    return;
                StepEngine();
            }

            readonly void ReadBody()
            {
                ref var s = ref stats;
                // The conjugate undoes a rotation only if the quaternion has length 1, so rotation
                // must be normalized.
                var toBody = Quaternion.Conjugate(s.rotation);
                s.localVelocity = Vector3.Transform(s.velocity, toBody);
                s.localAngularVelocity = Vector3.Transform(s.angularVelocity, toBody);
                // From m/s to km/h: 10 m/s gives 36. As a length, it's positive in reverse too.
                s.currentSpeed = s.velocity.Length() * 3.6f;
            }

            readonly void UpdateAirTime()
            {
                ref var s = ref stats;
                // Restarts the timer when the first wheel lifts off, not on landing, so the last
                // jump's time stays readable. The old flag must be updated after this test, or the
                // change would never be seen.
                if (!s.isFullyGrounded && s.oldIsFullyGrounded)
                    s.lastAirTime = 0f;
                s.oldIsFullyGrounded = s.isFullyGrounded;
                if (s.groundedWheelsCount == 0 && s.localVelocity.Z * 3.6f > 10f)
                    s.lastAirTime += deltaTime;
            }

            /// <summary>Chooses the ground under the most wheels; the first one if there is a tie.</summary>
            readonly void ChooseGround()
            {
                ref var s = ref stats;
                s.groundIndex = -1;
                var maxCount = 0;
                // Counts of 0, 2, 2 give index 1. If no wheel voted, groundIndex stays −1 and
                // clampedGroundIndex becomes 0, which can be used as an index.
                for (var i = 0; i < groundsAppearance.Length; i++)
                    if (groundsAppearance[i] > maxCount)
                    {
                        s.groundIndex = i;
                        maxCount = groundsAppearance[i];
                    }
                s.clampedGroundIndex = Math.Max(s.groundIndex, 0);
            }

            readonly void UpdateSpeedTargets()
            {
                ref var s = ref stats;
                if (s.isTrailer)
                {
                    s.targetSpeed = s.firstMinTargetSpeed = s.minTargetSpeed = 0f;
                    return;
                }
                ref readonly var gears = ref transmissionAccess;
                var gear = s.currentGear;
                // Always taken from the first gear, whatever gear is engaged; UpdateMotionState
                // compares it with the wheel speed while the engine starts.
                s.firstMinTargetSpeed = gears.minSpeedTargets[0];
                if (inputs.Direction < 0)
                {
                    s.minTargetSpeed = gears.reverseMinSpeedTarget;
                    s.targetSpeed = gears.reverseSpeedTarget;
                    return;
                }
                s.minTargetSpeed = gears.minSpeedTargets[gear];
                // An override replaces only the upper target; the minimum still comes from the
                // gear's own entry.
                s.targetSpeed = gears.overrideGearShiftUpSpeeds[gear] ? gears.gearShiftUpOverrideSpeeds[gear] : gears.speedTargets[gear];
            }

            readonly void UpdateMotionState()
            {
                ref var s = ref stats;
                var isDriven = !s.isTrailer && inputs.Direction != 0;
                // Share of the wheel speed that the clutch passes on: 80 km/h at a clutch of 0.25
                // gives 60, and at 1 gives 0.
                var wheelSpeed = s.averageMotorWheelsSpeedAbs * (1f - inputs.Clutch);
                // Round takes 0.5 to the even 0, so 0.5 km/h still counts as stationary, while 0.6
                // becomes 1 and doesn't.
                s.isStationary = s.isNeutral && (s.isTrailer || s.engineRPM <= engineAccess.minimumRPM) && MathF.Round(s.currentSpeed) < 1f;
                // Two separate cases, as && binds before ||. With a redline of 6000, an over-rev
                // limit of 6600 and a target of 100 km/h, the second one starts above 110 km/h.
                s.isOverRev =
                    !s.isTrailer && !s.isElectric && s.isEngineStarting && s.averageMotorWheelsSpeedAbs > s.firstMinTargetSpeed
                    || isDriven && s.isEngineRunning && engineAccess.redlineRPM * wheelSpeed / engineAccess.overRevRPM > s.targetSpeed;
                s.isUnderRev = isDriven && (s.isEngineRunning || s.isEngineStarting) && wheelSpeed < s.minTargetSpeed;
                s.brakingDistance = s.EvaluateBrakingDistance(wheelStats.Length, gravity, mass);
            }
        }
    }
}
