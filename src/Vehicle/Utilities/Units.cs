namespace Utilities;

public static partial class Utility
{
    public enum UnitType
    {
        Metric,
        Imperial,
    }

    public enum Units
    {
        AngularVelocity,
        Area,
        AreaAccurate,
        AreaLarge,
        ElectricConsumption,
        Density,
        Distance,
        DistanceAccurate,
        DistanceLong,
        ElectricCapacity,
        Force,
        Frequency,
        FuelConsumption,
        Liquid,
        Power,
        Pressure,
        Size,
        SizeAccurate,
        Speed,
        Time,
        TimeAccurate,
        Torque,
        Velocity,
        Volume,
        VolumeAccurate,
        VolumeLarge,
        Weight,
    }

    /// <summary>Returns the factor that converts a stored value to the displayed unit.</summary>
    public static float UnitMultiplier(Units unit, UnitType unitType) =>
        unitType == UnitType.Metric
            ? 1f
            : unit switch
            {
                Units.Area => 10.7639f, // ft² per m²
                Units.AreaAccurate => 0.155f, // in² per cm²
                Units.AreaLarge => 0.3861004f, // mi² per km²
                Units.ElectricConsumption => 0.62150407f, // mi per km
                Units.Density => 0.06242796f, // lb/ft³ per kg/m³
                Units.Distance => 3.28084f, // ft per m
                Units.DistanceAccurate => 1.09361f, // yd per m
                Units.DistanceLong => 0.621371f, // mi per km
                Units.FuelConsumption => 235.215f, // mpg = this / (l per 100 km)
                Units.Liquid => 0.21997361f, // imperial gallons per l
                Units.Power => 0.7457f, // kW per hp
                Units.Pressure => 14.503774f, // psi per bar
                Units.Size => 0.39370078f, // in per cm
                Units.Speed => 0.621371f, // mph per km/h
                Units.Torque => 0.73756f, // lb·ft per N·m
                Units.Velocity => 3.28084f, // ft/s per m/s
                Units.Volume => 35.3147f, // ft³ per m³
                Units.VolumeAccurate => 0.061023608f, // in³ per cm³
                Units.VolumeLarge => 0.23991287f, // mi³ per km³
                Units.Weight => 2.2046225f, // lb per kg
                _ => 1f,
            };

    /// <summary>Returns the ground speed, in km/h, of a wheel with a radius in meters.</summary>
    public static float RPMToSpeed(float rpm, float radius) => radius * 0.377f * rpm;

    /// <summary>Returns the distance in meters. Velocities are in m/s.</summary>
    public static float BrakingDistance(float velocity, float friction, float gravity) => BrakingDistance(velocity, 0f, friction, gravity);

    public static float BrakingDistance(float velocity, float targetVelocity, float friction, float gravity) =>
        (velocity * velocity - targetVelocity * targetVelocity) / (2f * friction * gravity);
}
