namespace Rigwork.Core;

public partial class VehicleGroundMapper
{
    /// <summary>Snapshot of a ground's values for the physics step.</summary>
    public readonly struct GroundAccess(GroundModule module)
    {
        public readonly float frictionStiffness = module.FrictionStiffness;
        public readonly float damagedWheelStiffness = module.DamagedWheelStiffness;
        public readonly float wheelDampingRate = module.WheelDampingRate;
        public readonly float wheelBurnoutDampingRate = module.WheelBurnoutDampingRate;
        public readonly float markMaterialTiling = module.MarkMaterialTiling;
        public readonly float flatWheelMarkMaterialTiling = module.FlatWheelMarkMaterialTiling;
        public readonly float volume = module.Volume;
        public readonly float drag = module.drag;
        public readonly float dragAtSpeed = module.dragAtSpeed;
        public readonly bool useSpeedEmission = module.useSpeedEmission;
        public readonly bool isOffRoad = module.isOffRoad;

        public static implicit operator GroundAccess(GroundModule module) => new(module);
    }
}
