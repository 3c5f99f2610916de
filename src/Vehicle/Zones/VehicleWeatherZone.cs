namespace Rigwork.Core;

/// <summary>Dark or foggy: cars inside switch their lamps on.</summary>
public partial class VehicleWeatherZone : VehicleZone
{
    public enum WeatherZoneType
    {
        Darkness,
        Fog,
    }

    public WeatherZoneType zoneType;

    public override ZoneType Type => ZoneType.Weather;
}
