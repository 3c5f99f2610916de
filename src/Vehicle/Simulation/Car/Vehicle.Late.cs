namespace Rigwork.Core;

public partial class Vehicle
{
    [Runtime]
    readonly List<VehicleWeatherZone> darknessWeatherZones = [];

    [Runtime]
    readonly List<VehicleWeatherZone> fogWeatherZones = [];

    /// <summary>Runs after the <see cref="OnFrame"/> of all components, so that sounds and effects match the car's motion.</summary>
    protected override void OnLateFrame()
    {
        if (!Awaken)
            return;
        if (!trailerInstance)
        {
            RefreshWeatherZones();
            if (isAI && UpdateAI(VehicleAIBehaviour.UpdateType.LateFrameUpdate))
                inputs.Update(this);
        }
        if (reported is { } report)
            PresentAsReported(report);
        else
            Present();
    }

    void Present()
    {
        if (!trailerInstance)
        {
            sfx?.Update();
            if (Settings.useInterior && IsInSight)
                Interior.Update();
        }
        vfx?.Update();
    }

    // ---- Zones ----

    void RefreshWeatherZones()
    {
        stats.inDarknessWeatherZone = IsInside(darknessWeatherZones);
        stats.inFogWeatherZone = IsInside(fogWeatherZones);
    }

    bool IsInside(List<VehicleWeatherZone> zones)
    {
        foreach (var zone in zones)
            if (zone && zone.collider is { } area && area && area.Bounds.Intersects(WorldBounds))
                return true;
        return false;
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (!Awaken)
            return;
        if (other.GetComponent<VehicleDamageZone>() is { } damage)
            foreach (var wheel in wheels)
                if (wheel.Instance)
                    wheel.Instance.AddDamageZone(damage);
        if (trailerInstance || other.GetComponent<VehicleWeatherZone>() is not { } weather)
            return;
        var zones = ZonesLike(weather);
        if (!zones.Contains(weather))
            zones.Add(weather);
    }

    protected override void OnTriggerExit(Collider other)
    {
        if (!Awaken)
            return;
        if (other.GetComponent<VehicleWeatherZone>() is { } weather)
            ZonesLike(weather).Remove(weather);
        if (other.GetComponent<VehicleDamageZone>() is not { } damage)
            return;
        foreach (var wheel in wheels)
            if (wheel.Instance)
                wheel.Instance.RemoveDamageZone(damage);
    }

    List<VehicleWeatherZone> ZonesLike(VehicleWeatherZone zone) =>
        zone.zoneType == VehicleWeatherZone.WeatherZoneType.Fog ? fogWeatherZones : darknessWeatherZones;

    // ---- Cameras built into the car ----

    public void HideAllCamera()
    {
        foreach (var camera in cameraArray)
            camera.SetActive(false);
    }

    public void SelectCamera(int index)
    {
        if (index < cameraArray.Length)
            cameraArray[index].SetActive(true);
    }
}
