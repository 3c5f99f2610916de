namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>
    /// The car's telemetry, renewed each physics step: what aids, cameras, sounds, displays and computer drivers read.
    /// Speeds are km/h, engine and wheel speeds RPM, torques N·m, powers hp, angles degrees. A plain value.
    /// </summary>
    public partial struct StatsAccess
    {
        // ---- Body ----
        public Vector3 position;
        public Quaternion rotation;

        /// <summary>World space, rad/s and m/s.</summary>
        public Vector3 angularVelocity,
            velocity;

        /// <summary>In the body's own axes; z is forward.</summary>
        public Vector3 localVelocity,
            localAngularVelocity;
        public float currentSpeed;

        /// <summary>Seconds without any wheel on the ground, while faster than 10 km/h.</summary>
        public float lastAirTime;

        // ---- Contact with the ground ----
        public Vector3 averageSteerWheelsForwardDirection;

        /// <summary>Each in its own wheel's frame.</summary>
        public Vector3 averageFrontLeftWheelsHitPoint,
            averageFrontCenterWheelsHitPoint,
            averageFrontRightWheelsHitPoint;
        public Vector3 averageRearLeftWheelsHitPoint,
            averageRearCenterWheelsHitPoint,
            averageRearRightWheelsHitPoint;
        public int groundedWheelsCount,
            groundedSteerWheelsCount,
            groundedNonSteerWheelsCount,
            groundedMotorWheelsCount;
        public int groundedFrontWheelsCount,
            groundedFrontLeftWheelsCount,
            groundedFrontCenterWheelsCount,
            groundedFrontRightWheelsCount;
        public int groundedRearWheelsCount,
            groundedRearLeftWheelsCount,
            groundedRearCenterWheelsCount,
            groundedRearRightWheelsCount;
        public int offRoadingWheelsCount,
            offRoadingMotorWheelsCount;
        public int offRoadingFrontWheelsCount,
            offRoadingFrontLeftWheelsCount,
            offRoadingFrontCenterWheelsCount,
            offRoadingFrontRightWheelsCount;
        public int offRoadingRearWheelsCount,
            offRoadingRearLeftWheelsCount,
            offRoadingRearCenterWheelsCount,
            offRoadingRearRightWheelsCount;
        public bool isGrounded,
            isFullyGrounded,
            oldIsFullyGrounded;

        /// <summary>
        /// One wheel, or all, on loose ground, which may be the road itself. Whether a car is beside the road tells
        /// <see cref="Rigwork.AI.VehicleAIPath.IsBesideRoad"/>.
        /// </summary>
        public bool isOffRoading,
            isFullyOffRoading;

        /// <summary>The ground under most wheels, in the settings' list; −1 in the air.</summary>
        public int groundIndex;
        public int clampedGroundIndex;

        // ---- Grip: means over wheel groups ----
        public float averageFrontWheelsForwardFrictionStiffness,
            averageRearWheelsForwardFrictionStiffness,
            averageWheelsForwardFrictionStiffness;
        public float averageFrontWheelsSidewaysFrictionStiffness,
            averageRearWheelsSidewaysFrictionStiffness,
            averageWheelsSidewaysFrictionStiffness;
        public float averageWheelsForwardFriction,
            averageMotorWheelsFrictionStiffnessSqr;
        public float averageFrontWheelsForwardExtremumSlip,
            averageFrontWheelsForwardSlip,
            averageFrontWheelsSidewaysExtremumSlip,
            averageFrontWheelsSidewaysSlip;
        public float averageRearWheelsForwardExtremumSlip,
            averageRearWheelsForwardSlip,
            averageRearWheelsSidewaysExtremumSlip,
            averageRearWheelsSidewaysSlip;
        public float averageLeftWheelsForwardExtremumSlip,
            averageLeftWheelsForwardSlip,
            averageLeftWheelsSidewaysExtremumSlip,
            averageLeftWheelsSidewaysSlip;
        public float averageCenterWheelsForwardExtremumSlip,
            averageCenterWheelsForwardSlip,
            averageCenterWheelsSidewaysExtremumSlip,
            averageCenterWheelsSidewaysSlip;
        public float averageRightWheelsForwardExtremumSlip,
            averageRightWheelsForwardSlip,
            averageRightWheelsSidewaysExtremumSlip,
            averageRightWheelsSidewaysSlip;
        public float averageMotorLeftWheelsForwardExtremumSlip,
            averageMotorLeftWheelsForwardSlip;
        public float averageMotorCenterWheelsForwardExtremumSlip,
            averageMotorCenterWheelsForwardSlip;
        public float averageMotorRightWheelsForwardExtremumSlip,
            averageMotorRightWheelsForwardSlip;
        public float averageMotorWheelsForwardSlip,
            averageMotorWheelsSidewaysSlip,
            averageSteerWheelsSidewaysSlip,
            averageNonSteerWheelsSidewaysSlip;
        public float averageMotorWheelsSmoothSidewaysSlip,
            averageFrontWheelsSmoothSidewaysSlip,
            averageRearWheelsSmoothForwardSlip,
            averageRearWheelsSmoothSidewaysSlip;

        // ---- Wheel speeds and sizes: means over wheel groups ----
        public float averageFrontLeftWheelsSpeed,
            averageFrontCenterWheelsSpeed,
            averageFrontRightWheelsSpeed;
        public float averageRearLeftWheelsSpeed,
            averageRearCenterWheelsSpeed,
            averageRearRightWheelsSpeed;
        public float averageMotorWheelsSpeed,
            averageLeftMotorWheelsSpeed,
            averageCenterMotorWheelsSpeed,
            averageRightMotorWheelsSpeed,
            averageNonMotorWheelsSpeed;
        public float averageMotorWheelsRPM;
        public float averageFrontLeftWheelsSpeedAbs,
            averageFrontCenterWheelsSpeedAbs,
            averageFrontRightWheelsSpeedAbs;
        public float averageRearLeftWheelsSpeedAbs,
            averageRearCenterWheelsSpeedAbs,
            averageRearRightWheelsSpeedAbs;
        public float averageMotorWheelsSpeedAbs,
            averageLeftMotorWheelsSpeedAbs,
            averageCenterMotorWheelsSpeedAbs,
            averageRightMotorWheelsSpeedAbs,
            averageNonMotorWheelsSpeedAbs;
        public float averageMotorWheelsRPMAbs;
        public float averageMotorWheelsRadius,
            averageFrontLeftWheelsRadius,
            averageFrontCenterWheelsRadius,
            averageFrontRightWheelsRadius;
        public float averageRearLeftWheelsRadius,
            averageRearCenterWheelsRadius,
            averageRearRightWheelsRadius,
            averageWheelsRadius;
        public float averageWheelsBrakeTorque;

        // ---- Engine ----
        public bool isEngineRunning,
            isEngineStarting,
            isEngineStall;
        public bool isRevLimiting,
            isRevLimited,
            isOverRev,
            isUnderRev;
        public float engineRPM;

        /// <summary>Where the engine speed tends to, and how fast, 1/s.</summary>
        public float rawEngineRPM,
            engineRPMInertia;

        /// <summary>Shares of the engine speed: from the throttle, the starter and the wheels, and the blend of throttle and
        /// wheels.</summary>
        public float rawFuelRPM,
            rawStarterRPM,
            rawWheelsRPM,
            rawClutchRPM;
        public float engineTorque,
            rawEngineTorque,
            enginePower,
            rawEnginePower,
            engineBrakeTorque,
            wheelTorque,
            wheelPower;
        public float engineBoost;

        /// <summary>The falling engine speed that fires the next pop; 0 when none is due.</summary>
        public float exhaustPopRPM;
        public float fuelConsumption,
            fuelTank;

        // ---- Nitrous ----
        public bool isNOSActive;

        /// <summary>All bottles, the one in use, and what it adds to the torque now.</summary>
        public float NOS,
            bottleNOS,
            NOSBoost;

        // ---- Gears ----
        public bool isNeutral,
            isReversing,
            isChangingGear,
            isChangingGearUp,
            isChangingGearDown;

        /// <summary>From 0; never negative.</summary>
        public int currentGear;
        public float currentGearSpeedTarget,
            currentGearMinSpeedTarget,
            currentGearRatio;
        public float firstMinTargetSpeed,
            minTargetSpeed,
            targetSpeed;

        // ---- Handling and aids ----
        /// <summary>Slower than 1 km/h in neutral, the engine at idle.</summary>
        public bool isStationary;
        public bool isABSActive,
            isESPActive,
            isTCSActive,
            isLaunchControlActive;
        public bool isOverSteering,
            isUnderSteering,
            isDrifting;
        public float steerAngle,
            rawSteerAngle,
            maximumSteerAngle,
            counterSteerHelper;

        /// <summary>Metres to a stop from here; infinite without brakes or grip.</summary>
        public float brakingDistance;

        // ---- Lights and weather ----
        public bool isLightsOn,
            isHighBeamHeadlightsOn,
            isInteriorLightsOn,
            isSignalLeftLightsOn,
            isSignalRightLightsOn,
            isHazardLightsOn;
        public bool inDarknessWeatherZone,
            inFogWeatherZone;

        // ---- Fixed while the car runs ----
        public int steerWheelsCount,
            nonSteerWheelsCount,
            motorWheelsCount,
            motorLeftWheelsCount,
            motorCenterWheelsCount,
            motorRightWheelsCount,
            nonMotorWheelsCount;
        public int frontWheelsCount,
            rearWheelsCount,
            leftWheelsCount,
            centerWheelsCount,
            rightWheelsCount;
        public int frontLeftWheelsCount,
            frontCenterWheelsCount,
            frontRightWheelsCount,
            rearLeftWheelsCount,
            rearCenterWheelsCount,
            rearRightWheelsCount;
        public bool isElectric,
            isTrailer,
            isManualGearbox,
            isManualTransmission;

        // ---- Between the step and its job ----
        /// <summary>Last given to the wheels.</summary>
        public float handlingRate;
        public bool useEngineStall,
            useGearLimiter;
        public bool requestEngineStall,
            requestExhaustGurgle,
            requestExhaustPop;
    }
}
