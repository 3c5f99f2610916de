namespace Rigwork.Core;

/// <summary>Creates zones as its children.</summary>
public partial class VehicleZonesContainer : ToolkitBehaviour
{
    /// <summary>Edge length of a new zone, in meters.</summary>
    const float NewZoneSize = 10f;

    public int ZonesCount => GetComponentsInChildren<VehicleZone>(includeInactive: true).Length;

    public virtual VehicleAIZone AddAIZone(Vector3 position, VehicleAIZone.AIZoneType type) =>
        AddZone<VehicleAIZone>(position, z => z.zoneType = type);

    public virtual VehicleAudioZone AddAudioZone(Vector3 position, VehicleAudioZone.AudioZoneType type) =>
        AddZone<VehicleAudioZone>(position, z => z.zoneType = type);

    public virtual VehicleDamageZone AddDamageZone(Vector3 position, VehicleDamageZone.DamageZoneType type) =>
        AddZone<VehicleDamageZone>(position, z => z.zoneType = type);

    public virtual VehicleWeatherZone AddWeatherZone(Vector3 position, VehicleWeatherZone.WeatherZoneType type) =>
        AddZone<VehicleWeatherZone>(position, z => z.zoneType = type);

    T AddZone<T>(Vector3 position, Action<T> setUp)
        where T : VehicleZone, new()
    {
        var zone = new SceneObject($"{ZonesCount:000}_{typeof(T).Name.Replace("Vehicle", "")}", Transform);
        zone.Transform.Position = position;
        zone.Transform.LocalScale = new(NewZoneSize);
        return zone.AddComponent(setUp);
    }
}
