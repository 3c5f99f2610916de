namespace Rigwork.Core;

/// <summary>A zone that repairs or bursts the tires rolling through it.</summary>
public partial class VehicleDamageZone : VehicleZone
{
    public enum DamageZoneType
    {
        RepairVehicle,
        Wheel,
    }

    public DamageZoneType zoneType;

    public override ZoneType Type => ZoneType.Damage;
}
