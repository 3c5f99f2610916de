namespace Rigwork.Base;

/// <summary>A charger as plain numbers; all zero for none.</summary>
public readonly struct VehicleChargerAccess
{
    public readonly bool isStock;
    public readonly float massDifference,
        weightDistributionDifference,
        minimumBoost,
        maximumBoost,
        inertiaRPM,
        chargerSize;
    public readonly VehicleCharger.ChargerType type;
    public readonly VehicleCharger.TurbochargerCount turboCount;
    public readonly VehicleCharger.Supercharger superchargerType;

    public VehicleChargerAccess(VehicleCharger? charger)
    {
        if (charger is null)
            return;
        (isStock, massDifference, weightDistributionDifference) = (
            charger.isStock,
            charger.massDifference,
            charger.WeightDistributionDifference
        );
        (type, turboCount, superchargerType) = (charger.type, charger.turboCount, charger.superchargerType);
        minimumBoost = charger.minimumBoost;
        maximumBoost = charger.maximumBoost;
        inertiaRPM = charger.inertiaRPM;
        chargerSize = charger.chargerSize;
    }

    public static implicit operator VehicleChargerAccess(VehicleCharger? charger) => new(charger);
}
