namespace Rigwork.Core;

public partial class VehicleWheel
{
    /// <summary>What doesn't change about a wheel while the vehicle runs; taken at its start.</summary>
    public readonly struct WheelAccess
    {
        public readonly Side position;
        public readonly DriveTrain driveTrain;
        public readonly bool isSteerWheel,
            isMotorWheel,
            hideRimEdgePerDefault;
        public readonly int rimEdgeMaterialIndex,
            brakeDiscMaterialIndex;
        public readonly float radius,
            rimRadius,
            width;
        public readonly int diameter,
            aspect;
        public readonly float height;
        public readonly VehicleTireCompound.WheelColliderFrictionCurve wheelColliderAccelerationFriction,
            wheelColliderBrakeFriction,
            wheelColliderSidewaysFriction;

        public WheelAccess(WheelModule module)
        {
            position = module.side;
            driveTrain = module.DriveTrain;
            isSteerWheel = module.IsSteerWheel;
            isMotorWheel = module.IsMotorWheel;
            hideRimEdgePerDefault = module.HideRimEdgePerDefault;
            rimEdgeMaterialIndex = module.RimEdgeMaterialIndex;
            brakeDiscMaterialIndex = module.BrakeDiscMaterialIndex;
            if (module.Instance is not { } wheel)
                return;
            radius = wheel.Radius;
            rimRadius = wheel.RimRadius;
            width = wheel.Width;
            diameter = wheel.diameter;
            aspect = wheel.aspect;
            height = wheel.height;
            if (wheel.TireCompound is not { } compound)
                return;
            wheelColliderAccelerationFriction = compound.wheelColliderAccelerationFriction;
            wheelColliderBrakeFriction = compound.wheelColliderBrakeFriction;
            wheelColliderSidewaysFriction = compound.wheelColliderSidewaysFriction;
        }

        /// <summary>A wheel by its place alone, for sums over made-up cars.</summary>
        public WheelAccess(Side position, DriveTrain driveTrain, bool isSteerWheel, bool isMotorWheel, float radius)
        {
            this.position = position;
            this.driveTrain = driveTrain;
            this.isSteerWheel = isSteerWheel;
            this.isMotorWheel = isMotorWheel;
            this.radius = radius;
        }

        public bool IsFrontWheel => driveTrain == DriveTrain.Front;
        public bool IsLeftWheel => position == Side.Left;
        public bool IsRightWheel => position == Side.Right;

        public static implicit operator WheelAccess(WheelModule module) => new(module);
    }
}
