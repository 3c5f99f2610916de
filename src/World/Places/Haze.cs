namespace ZarnWorld;

/// <summary>How mist, dust, or clear air changes the fog and the light of a place.</summary>
/// <param name="FogFactor">Multiplier for the fog density that the time of day sets.</param>
/// <param name="Tint">Multiplies the colors of the fog and the horizon.</param>
public sealed record Haze(float FogFactor, Color Tint)
{
    /// <summary>Multiplier for the light from the sky at night. Above 1 for a town, because the clouds reflect its lights.</summary>
    public float Glow { get; init; } = 1f;

    /// <summary>Extra ambient light in the dark, as a share: dust scatters the last sunlight into the shade.</summary>
    public float ExtraAmbientInDark { get; init; }

    /// <summary>Color of the light that the ground reflects by day. If null, the time of day's own color is kept.</summary>
    public Color? Bounce { get; init; }

    /// <summary>Whether street lamps stand everywhere. At night, they light plants and parked cars, and streets reflect them.</summary>
    public bool HasStreetLamps { get; init; }

    /// <summary>Adjusts the surroundings. Call it after the time of day has been applied.</summary>
    public void Apply()
    {
        var around = Game.Current.Drawing.Surroundings;
        around.FogDensity *= FogFactor;
        var glow = 1f + (Glow - 1f) * around.Darkness * around.Darkness;
        around.AmbientIntensity *= glow * (1f + ExtraAmbientInDark * around.Darkness);
        around.SkyTop *= glow;
        around.Horizon *= glow;
        around.FogColor *= glow;
        if (Bounce is { } bounce)
            around.Ground = bounce * (1f - around.Darkness * 0.7f);
        if (HasStreetLamps)
        {
            var lamplight = around.Darkness * around.Darkness * around.Darkness;
            around.Ground = Color.Lerp(around.Ground, new(1f, 0.82f, 0.6f), 0.45f * lamplight);
            around.StreetLight = lamplight;
            SceneryMaterials.LightPlantsAndCars(lamplight);
        }
        around.FogColor = Tinted(around.FogColor);
        around.Horizon = Tinted(around.Horizon);
    }

    Color Tinted(Color color) => new(color.R * Tint.R, color.G * Tint.G, color.B * Tint.B, color.A);
}
