namespace ZarnWorld;

/// <summary>A dark studio instead of the open sky, as long as the scene lasts.</summary>
public sealed class StudioLight : Component
{
    public Color Air { get; set; }
    /// <summary>Share of the view lost per metre: the floor ends in the dark.</summary>
    public float Thickness { get; set; } = 0.05f;

    (Color Top, Color Horizon, Color Ground, float Ambient, Color Fog, float Density) before;

    protected override void OnEnabled()
    {
        var now = Game.Current.Drawing.Surroundings;
        before = (now.SkyTop, now.Horizon, now.Ground, now.AmbientIntensity, now.FogColor, now.FogDensity);
        (now.SkyTop, now.Horizon, now.Ground) = (new(0.34f, 0.4f, 0.5f), new(0.16f, 0.19f, 0.26f), new(0.05f, 0.05f, 0.06f));
        (now.AmbientIntensity, now.FogColor, now.FogDensity) = (0.9f, Air, Thickness);
    }

    protected override void OnDisabled()
    {
        var now = Game.Current.Drawing.Surroundings;
        (now.SkyTop, now.Horizon, now.Ground, now.AmbientIntensity, now.FogColor, now.FogDensity) = before;
    }
}
