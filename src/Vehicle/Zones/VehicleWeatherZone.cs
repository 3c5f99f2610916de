namespace Rigwork.Core;

/// <summary>A dark or foggy zone: cars inside switch their lights on.</summary>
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
