namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>
    /// The car's telemetry, updated in each physics step, for driving aids, cameras, sounds, displays and AI drivers. Speeds are in km/h,
    /// engine and wheel rotation in RPM, torque in N·m, power in hp, and angles in degrees.
    /// </summary>
    public partial struct StatsAccess
    {
        // ---- Body ----
        public Vector3 position;
        public Quaternion rotation;

        /// <summary>In world space, in rad/s.</summary>
        public Vector3 angularVelocity;

        /// <summary>In world space, in m/s.</summary>
        public Vector3 velocity;

        /// <summary>In the body's local space, in m/s; z is forward.</summary>
        public Vector3 localVelocity;

        /// <summary>In the body's local space, in rad/s.</summary>
        public Vector3 localAngularVelocity;

        public float currentSpeed;

        /// <summary>
        /// Time without any wheel on the ground during the current or last jump, in seconds. Only counts at a forward speed above 10 km/h.
        /// </summary>
        public float lastAirTime;

        // ---- Contact with the ground ----
        public Vector3 averageSteerWheelsForwardDirection;

        // Hit points are in the local space of their wheel.
        public Vector3 averageFrontLeftWheelsHitPoint;
        public Vector3 averageFrontCenterWheelsHitPoint;
        public Vector3 averageFrontRightWheelsHitPoint;
        public Vector3 averageRearLeftWheelsHitPoint;
        public Vector3 averageRearCenterWheelsHitPoint;
        public Vector3 averageRearRightWheelsHitPoint;

        public int groundedWheelsCount;
        public int groundedSteerWheelsCount;
        public int groundedNonSteerWheelsCount;
        public int groundedMotorWheelsCount;
        public int groundedFrontWheelsCount;
        public int groundedFrontLeftWheelsCount;
        public int groundedFrontCenterWheelsCount;
        public int groundedFrontRightWheelsCount;
        public int groundedRearWheelsCount;
        public int groundedRearLeftWheelsCount;
        public int groundedRearCenterWheelsCount;
        public int groundedRearRightWheelsCount;
        public int offRoadingWheelsCount;
        public int offRoadingMotorWheelsCount;
        public int offRoadingFrontWheelsCount;
        public int offRoadingFrontLeftWheelsCount;
        public int offRoadingFrontCenterWheelsCount;
        public int offRoadingFrontRightWheelsCount;
        public int offRoadingRearWheelsCount;
        public int offRoadingRearLeftWheelsCount;
        public int offRoadingRearCenterWheelsCount;
        public int offRoadingRearRightWheelsCount;
        public bool isGrounded;
        public bool isFullyGrounded;
        public bool oldIsFullyGrounded;

        /// <summary>
        /// Whether any wheel is on loose ground, which may be the road itself. To find out whether a car is beside the road, use
        /// <see cref="Rigwork.AI.VehicleAIPath.IsBesideRoad"/>.
        /// </summary>
        public bool isOffRoading;

        /// <summary>Whether all wheels are on loose ground.</summary>
        public bool isFullyOffRoading;

        /// <summary>Index into the settings' grounds, for the ground under the most wheels; −1 in the air.</summary>
        public int groundIndex;

        public int clampedGroundIndex;

        // ---- Grip, averaged over groups of wheels ----
        public float averageFrontWheelsForwardFrictionStiffness;
        public float averageRearWheelsForwardFrictionStiffness;
        public float averageWheelsForwardFrictionStiffness;
        public float averageFrontWheelsSidewaysFrictionStiffness;
        public float averageRearWheelsSidewaysFrictionStiffness;
        public float averageWheelsSidewaysFrictionStiffness;
        public float averageWheelsForwardFriction;
        public float averageMotorWheelsFrictionStiffnessSqr;
        public float averageFrontWheelsForwardExtremumSlip;
        public float averageFrontWheelsForwardSlip;
        public float averageFrontWheelsSidewaysExtremumSlip;
        public float averageFrontWheelsSidewaysSlip;
        public float averageRearWheelsForwardExtremumSlip;
        public float averageRearWheelsForwardSlip;
        public float averageRearWheelsSidewaysExtremumSlip;
        public float averageRearWheelsSidewaysSlip;
        public float averageLeftWheelsForwardExtremumSlip;
        public float averageLeftWheelsForwardSlip;
        public float averageLeftWheelsSidewaysExtremumSlip;
        public float averageLeftWheelsSidewaysSlip;
        public float averageCenterWheelsForwardExtremumSlip;
        public float averageCenterWheelsForwardSlip;
        public float averageCenterWheelsSidewaysExtremumSlip;
        public float averageCenterWheelsSidewaysSlip;
        public float averageRightWheelsForwardExtremumSlip;
        public float averageRightWheelsForwardSlip;
        public float averageRightWheelsSidewaysExtremumSlip;
        public float averageRightWheelsSidewaysSlip;
        public float averageMotorLeftWheelsForwardExtremumSlip;
        public float averageMotorLeftWheelsForwardSlip;
        public float averageMotorCenterWheelsForwardExtremumSlip;
        public float averageMotorCenterWheelsForwardSlip;
        public float averageMotorRightWheelsForwardExtremumSlip;
        public float averageMotorRightWheelsForwardSlip;
        public float averageMotorWheelsForwardSlip;
        public float averageMotorWheelsSidewaysSlip;
        public float averageSteerWheelsSidewaysSlip;
        public float averageNonSteerWheelsSidewaysSlip;
        public float averageMotorWheelsSmoothSidewaysSlip;
        public float averageFrontWheelsSmoothSidewaysSlip;
        public float averageRearWheelsSmoothForwardSlip;
        public float averageRearWheelsSmoothSidewaysSlip;

        // ---- Wheel speeds and sizes, averaged over groups of wheels ----
        public float averageFrontLeftWheelsSpeed;
        public float averageFrontCenterWheelsSpeed;
        public float averageFrontRightWheelsSpeed;
        public float averageRearLeftWheelsSpeed;
        public float averageRearCenterWheelsSpeed;
        public float averageRearRightWheelsSpeed;
        public float averageMotorWheelsSpeed;
        public float averageLeftMotorWheelsSpeed;
        public float averageCenterMotorWheelsSpeed;
        public float averageRightMotorWheelsSpeed;
        public float averageNonMotorWheelsSpeed;
        public float averageMotorWheelsRPM;
        public float averageFrontLeftWheelsSpeedAbs;
        public float averageFrontCenterWheelsSpeedAbs;
        public float averageFrontRightWheelsSpeedAbs;
        public float averageRearLeftWheelsSpeedAbs;
        public float averageRearCenterWheelsSpeedAbs;
        public float averageRearRightWheelsSpeedAbs;
        public float averageMotorWheelsSpeedAbs;
        public float averageLeftMotorWheelsSpeedAbs;
        public float averageCenterMotorWheelsSpeedAbs;
        public float averageRightMotorWheelsSpeedAbs;
        public float averageNonMotorWheelsSpeedAbs;
        public float averageMotorWheelsRPMAbs;
        public float averageMotorWheelsRadius;
        public float averageFrontLeftWheelsRadius;
        public float averageFrontCenterWheelsRadius;
        public float averageFrontRightWheelsRadius;
        public float averageRearLeftWheelsRadius;
        public float averageRearCenterWheelsRadius;
        public float averageRearRightWheelsRadius;
        public float averageWheelsRadius;
        public float averageWheelsBrakeTorque;

        // ---- Engine ----
        public bool isEngineRunning;
        public bool isEngineStarting;
        public bool isEngineStall;
        public bool isRevLimiting;
        public bool isRevLimited;
        public bool isOverRev;
        public bool isUnderRev;
        public float engineRPM;

        /// <summary>Target engine speed, before it's limited to the engine's range.</summary>
        public float rawEngineRPM;

        /// <summary>Rate at which the engine speed approaches its target, per second.</summary>
        public float engineRPMInertia;

        /// <summary>Engine speed that the throttle asks for, as a share of the range from idle to redline.</summary>
        public float rawFuelRPM;

        /// <summary>Engine speed that the starter adds, as a share of the redline.</summary>
        public float rawStarterRPM;

        /// <summary>Engine speed that the wheels ask for, as a share of the range from idle to redline.</summary>
        public float rawWheelsRPM;

        /// <summary>Smoothed clutch position. At 0, the wheels determine the engine speed; at 1, the throttle does.</summary>
        public float rawClutchRPM;

        public float engineTorque;
        public float rawEngineTorque;
        public float enginePower;
        public float rawEnginePower;
        public float engineBrakeTorque;
        public float wheelTorque;
        public float wheelPower;
        public float engineBoost;

        /// <summary>Engine speed at which the exhaust may pop as the revs fall; 0 if no pop is due.</summary>
        public float exhaustPopRPM;

        public float fuelConsumption;
        public float fuelTank;

        // ---- Nitrous ----
        public bool isNOSActive;

        /// <summary>Remaining nitrous in all bottles.</summary>
        public float NOS;

        /// <summary>Remaining nitrous in the bottle in use.</summary>
        public float bottleNOS;

        /// <summary>Extra torque that nitrous gives at the moment, as a share of the engine's torque.</summary>
        public float NOSBoost;

        // ---- Gears ----
        public bool isNeutral;
        public bool isReversing;
        public bool isChangingGear;
        public bool isChangingGearUp;
        public bool isChangingGearDown;

        /// <summary>Counted from 0; never negative.</summary>
        public int currentGear;

        public float currentGearSpeedTarget;
        public float currentGearMinSpeedTarget;
        public float currentGearRatio;
        public float firstMinTargetSpeed;
        public float minTargetSpeed;
        public float targetSpeed;

        // ---- Handling and aids ----

        /// <summary>Whether the car is in neutral, no faster than 0.5 km/h, with the engine idling or off.</summary>
        public bool isStationary;

        public bool isABSActive;
        public bool isESPActive;
        public bool isTCSActive;
        public bool isLaunchControlActive;
        public bool isOverSteering;
        public bool isUnderSteering;
        public bool isDrifting;
        public float steerAngle;
        public float rawSteerAngle;
        public float maximumSteerAngle;
        public float counterSteerHelper;

        /// <summary>
        /// Distance to a stop at the current brake torque, in meters. Infinite without brake torque, or if a wheel is off the ground.
        /// </summary>
        public float brakingDistance;

        // ---- Lights and weather ----
        public bool isLightsOn;
        public bool isHighBeamHeadlightsOn;
        public bool isInteriorLightsOn;
        public bool isSignalLeftLightsOn;
        public bool isSignalRightLightsOn;
        public bool isHazardLightsOn;
        public bool inDarknessWeatherZone;
        public bool inFogWeatherZone;

        // ---- Layout and settings, fixed once the car is initialized ----
        public int steerWheelsCount;
        public int nonSteerWheelsCount;
        public int motorWheelsCount;
        public int motorLeftWheelsCount;
        public int motorCenterWheelsCount;
        public int motorRightWheelsCount;
        public int nonMotorWheelsCount;
        public int frontWheelsCount;
        public int rearWheelsCount;
        public int leftWheelsCount;
        public int centerWheelsCount;
        public int rightWheelsCount;
        public int frontLeftWheelsCount;
        public int frontCenterWheelsCount;
        public int frontRightWheelsCount;
        public int rearLeftWheelsCount;
        public int rearCenterWheelsCount;
        public int rearRightWheelsCount;
        public bool isElectric;
        public bool isTrailer;
        public bool isManualGearbox;
        public bool isManualTransmission;

        // ---- Passed between the step and its job ----

        /// <summary>Handling rate for which the number of physics substeps was last set.</summary>
        public float handlingRate;

        public bool useEngineStall;
        public bool useGearLimiter;
        public bool requestEngineStall;
        public bool requestExhaustGurgle;
        public bool requestExhaustPop;
    }
}
