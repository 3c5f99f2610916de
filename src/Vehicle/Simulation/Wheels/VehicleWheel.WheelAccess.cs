namespace Rigwork.Core;

public partial class VehicleWheel
{
    /// <summary>Snapshot of a wheel's constant values, taken when the vehicle is initialized.</summary>
    public readonly struct WheelAccess
    {
        public readonly Side position;
        public readonly DriveTrain driveTrain;
        public readonly bool isSteerWheel;
        public readonly bool isMotorWheel;
        public readonly bool hideRimEdgePerDefault;
        public readonly int rimEdgeMaterialIndex;
        public readonly int brakeDiscMaterialIndex;
        public readonly float radius;
        public readonly float rimRadius;
        public readonly float width;
        public readonly int diameter;
        public readonly int aspect;
        public readonly float height;
        public readonly VehicleTireCompound.WheelColliderFrictionCurve wheelColliderAccelerationFriction;
        public readonly VehicleTireCompound.WheelColliderFrictionCurve wheelColliderBrakeFriction;
        public readonly VehicleTireCompound.WheelColliderFrictionCurve wheelColliderSidewaysFriction;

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

        /// <summary>Creates a wheel from these values alone, for calculations without a real car.</summary>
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
