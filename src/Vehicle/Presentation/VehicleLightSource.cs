namespace Rigwork.Base;

/// <summary>The light that a lamp casts. The number of lights is limited, so those far from the player's car stay off.</summary>
public sealed class VehicleLightSource : ToolkitBehaviour
{
    /// <summary>Maximum distance from the player's car, in meters.</summary>
    const float Near = 45f;

    [Runtime]
    Light? lamp;

    /// <summary>Original intensity of the light.</summary>
    [Runtime]
    float intensity;

    public void Restart()
    {
        if (!lamp)
            lamp = GetComponent<Light>();
        if (!lamp)
            return;
        if (intensity == 0f)
            intensity = lamp.Intensity;
        lamp.Enabled = false;
    }

    /// <param name="glow">0 to 1.</param>
    internal void OnUpdate(float glow)
    {
        if (!lamp)
            return;
        var isNear =
            Manager?.PlayerVehicle.Alive() is not { } player
            || Vector3.DistanceSquared(player.Transform.Position, Transform.Position) < Near * Near;
        var shines = glow > 0f && isNear;
        if (lamp.Enabled != shines)
            lamp.Enabled = shines;
        if (shines)
            lamp.Intensity = intensity * glow;
    }
}
