namespace Rigwork.Core;

public partial class Vehicle
{
    public partial struct StatsAccess
    {
        /// <summary>In km/h. The value doesn't matter, as the number of substeps is the same above and below it.</summary>
        const float SubStepThreshold = 30f;

        /// <summary>Sets only the values that follow from the car's layout and the settings; all others are zero.</summary>
        public StatsAccess(Vehicle vehicle)
        {
            this = default;
            steerWheelsCount = vehicle.SteerWheels.Length;
            nonSteerWheelsCount = vehicle.NonSteerWheels.Length;
            motorWheelsCount = vehicle.MotorWheels.Length;
            motorLeftWheelsCount = vehicle.MotorLeftWheels.Length;
            motorCenterWheelsCount = vehicle.MotorCenterWheels.Length;
            motorRightWheelsCount = vehicle.MotorRightWheels.Length;
            nonMotorWheelsCount = vehicle.NonMotorWheels.Length;
            frontWheelsCount = vehicle.FrontWheels.Length;
            rearWheelsCount = vehicle.RearWheels.Length;
            leftWheelsCount = vehicle.LeftWheels.Length;
            centerWheelsCount = vehicle.CenterWheels.Length;
            rightWheelsCount = vehicle.RightWheels.Length;
            frontLeftWheelsCount = vehicle.FrontLeftWheels.Length;
            frontCenterWheelsCount = vehicle.FrontCenterWheels.Length;
            frontRightWheelsCount = vehicle.FrontRightWheels.Length;
            rearLeftWheelsCount = vehicle.RearLeftWheels.Length;
            rearCenterWheelsCount = vehicle.RearCenterWheels.Length;
            rearRightWheelsCount = vehicle.RearRightWheels.Length;
            isElectric = vehicle.IsElectric;
            isTrailer = vehicle.IsTrailer;
            isManualGearbox = !isTrailer && vehicle.Transmission.Gearbox == TransmissionModule.GearboxType.Manual;
            isManualTransmission = Settings.ManualTransmission;
        }

        /// <summary>Updates all values at the start of a physics step.</summary>
        public void StepUpdate(Vehicle vehicle)
        {
            if (vehicle.rigidbody is not { } body || !body)
                return;
            ConfigureWheels(vehicle);
            if (!isTrailer)
                RefreshPowertrain(vehicle);

            velocity = body.Velocity;
            if (MathF.Abs(engineTorque) > 1f && velocity.LengthSquared() < 1f)
                body.WakeUp();
            position = body.Position;
            rotation = body.Rotation;
            angularVelocity = body.AngularVelocity;
            useEngineStall = Settings.useEngineStalling;
            useGearLimiter = Settings.useGearLimiterOnReverseAndFirstGear;

            for (var i = 0; i < vehicle.wheels.Length; i++)
                vehicle.wheelStats[i] = vehicle.wheels[i];
            Array.Clear(vehicle.groundsAppearance);
            new StepUpdateJob
            {
                stats = ref this,
                wheelsAccess = vehicle.wheelsAccess,
                wheelStats = vehicle.wheelStats,
                groundsAppearance = vehicle.groundsAppearance,
                engineAccess = ref vehicle.engineAccess,
                behaviourAccess = ref vehicle.behaviourAccess,
                transmissionAccess = ref vehicle.transmissionAccess,
                inputs = ref vehicle.inputs,
                deltaTime = Time.PhysicsStep,
                gravity = Physics.Gravity.Length(),
                mass = vehicle.ChassisWeight,
                randomSeed = (uint)Game.Random.Next(),
            }.Execute();

            if (!isTrailer)
                HandleRequests(vehicle);
            else if (((VehicleTrailer)vehicle).Joint.ConnectedVehicle is { } towing)
                FollowTowingVehicle(towing.stats);
        }

        void ConfigureWheels(Vehicle vehicle)
        {
            var wanted = vehicle.Stability.HandlingRate;
            if (wanted == handlingRate)
                return;
            handlingRate = wanted;
            var steps = (int)MathF.Round(Utility.Lerp(Settings.physicsSubSteps.Min, Settings.physicsSubSteps.Max, wanted));
            if (vehicle.wheels is [{ Instance: { wheelCollider: { } first } }, ..])
                first.ConfigureSubsteps(SubStepThreshold, steps, steps);
        }

        static void RefreshPowertrain(Vehicle vehicle)
        {
            // A better gearbox may have been installed since the start.
            if (vehicle.transmissionAccess.shiftDelay != vehicle.Transmission.shiftDelay)
                vehicle.transmissionAccess = vehicle.Transmission;
            if (vehicle.Engine is not { } engine)
                return;
            if (vehicle.engineAccess.maximumRPM != engine.maximumRPM)
                vehicle.RefreshGearShiftRPMFactor();
            vehicle.engineAccess = engine;
        }

        void HandleRequests(Vehicle vehicle)
        {
            if (requestEngineStall)
                vehicle.StallEngine();
            if (requestExhaustPop)
            {
                vehicle.sfx?.ExhaustPop();
                vehicle.vfx?.ShootExhaustFlames();
            }
            else if (requestExhaustGurgle)
                vehicle.sfx?.ExhaustGurgle();
            requestEngineStall = requestExhaustGurgle = requestExhaustPop = false;
        }

        void FollowTowingVehicle(in StatsAccess towing)
        {
            isEngineRunning = towing.isEngineRunning;
            isEngineStarting = towing.isEngineStarting;
            isEngineStall = towing.isEngineStall;
            (isChangingGear, isChangingGearDown, isChangingGearUp) = (
                towing.isChangingGear,
                towing.isChangingGearDown,
                towing.isChangingGearUp
            );
            isNeutral = towing.isNeutral;
            currentGear = towing.currentGear;
            isReversing = towing.isReversing;
            isOverRev = towing.isOverRev;
            isRevLimited = towing.isRevLimited;
            isRevLimiting = towing.isRevLimiting;
            isUnderRev = towing.isUnderRev;
        }

        /// <summary>Resets the engine to idle.</summary>
        public void ResetVehicle(Vehicle vehicle)
        {
            averageMotorWheelsRPM = averageMotorWheelsSpeed = 0f;
            rawEngineRPM = engineRPM = vehicle.engineAccess.minimumRPM;
            rawFuelRPM = rawStarterRPM = rawWheelsRPM = 0f;
            rawClutchRPM = 1f;
        }

        public static void SetEngineBrakeTorque(Vehicle vehicle, float value) => vehicle.stats.engineBrakeTorque = value;
    }
}
