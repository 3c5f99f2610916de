namespace Rigwork.Base;

/// <summary>Snapshot of a charger's values. All are zero if there is none.</summary>
public readonly struct VehicleChargerAccess
{
    public readonly bool isStock;
    public readonly float massDifference;
    public readonly float weightDistributionDifference;
    public readonly float minimumBoost;
    public readonly float maximumBoost;
    public readonly float inertiaRPM;
    public readonly float chargerSize;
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
        type = charger.type;
        turboCount = charger.turboCount;
        superchargerType = charger.superchargerType;
        minimumBoost = charger.minimumBoost;
        maximumBoost = charger.maximumBoost;
        inertiaRPM = charger.inertiaRPM;
        chargerSize = charger.chargerSize;
    }

    public static implicit operator VehicleChargerAccess(VehicleCharger? charger) => new(charger);
}
