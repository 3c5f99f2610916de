namespace ZarnCharacter;

/// <remarks>How light, darkness, and grass affect the actor's sight.</remarks>
public sealed partial class Actor
{
    [Runtime]
    readonly List<DarkZone> darkZones = [];

    [Runtime]
    readonly List<LightZone> lightZones = [];

    [Runtime]
    readonly List<GrassZone> grassZones = [];

    public void OnEnterDarkness(DarkZone zone) => darkZones.Add(zone);

    public void OnLeaveDarkness(DarkZone zone) => darkZones.Remove(zone);

    public void OnEnterLight(LightZone zone) => lightZones.Add(zone);

    public void OnLeaveLight(LightZone zone) => lightZones.Remove(zone);

    public void OnEnterGrass(GrassZone zone) => grassZones.Add(zone);

    public void OnLeaveGrass(GrassZone zone) => grassZones.Remove(zone);

    /// <summary>Returns how far the actor can see from its current position, in meters.</summary>
    /// <param name="distance">View distance in the open in daylight, in meters.</param>
    public float GetViewDistance(float distance, bool isAlerted)
    {
        var seen = distance;
        foreach (var zone in darkZones)
            seen = MathF.Min(seen, Limit(zone.Type, isAlerted ? zone.AlertValue : zone.DefaultValue));
        foreach (var zone in lightZones)
            seen = MathF.Max(seen, Limit(zone.Type, zone.Value));
        if (!IsCrouching)
            return seen;
        foreach (var zone in grassZones)
            seen = MathF.Min(seen, Limit(zone.Type, isAlerted ? zone.AlertValue : zone.DefaultValue));
        return seen;

        float Limit(VisibilityType type, float value) => type == VisibilityType.constant ? value : value * distance;
    }
}
