namespace Rigwork.Core;

/// <summary>Repairs the tyres that roll through it, or bursts them.</summary>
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
