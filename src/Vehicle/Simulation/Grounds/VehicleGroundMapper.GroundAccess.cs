namespace Rigwork.Core;

public partial class VehicleGroundMapper
{
    /// <summary>The numbers of a ground, for the steps of a car.</summary>
    public readonly struct GroundAccess(GroundModule module)
    {
        public readonly float frictionStiffness = module.FrictionStiffness,
            damagedWheelStiffness = module.DamagedWheelStiffness;
        public readonly float wheelDampingRate = module.WheelDampingRate,
            wheelBurnoutDampingRate = module.WheelBurnoutDampingRate;
        public readonly float markMaterialTiling = module.MarkMaterialTiling,
            flatWheelMarkMaterialTiling = module.FlatWheelMarkMaterialTiling;
        public readonly float volume = module.Volume;
        public readonly float drag = module.drag,
            dragAtSpeed = module.dragAtSpeed;
        public readonly bool useSpeedEmission = module.useSpeedEmission,
            isOffRoad = module.isOffRoad;

        public static implicit operator GroundAccess(GroundModule module) => new(module);
    }
}
