namespace ZarnWorld;

/// <summary>What hangs in the air of a place: mist in a valley, dust over a pit.</summary>
/// <param name="Thickness">Times the fog of the hour.</param>
/// <param name="Tint">The colour of the far view and of the sky above the horizon.</param>
public sealed record Haze(float Thickness, Color Tint)
{
    /// <summary>At night, times the light that comes from the sky: a town shines back from its clouds.</summary>
    public float Glow { get; init; } = 1f;

    /// <summary>How much more light the air scatters into the shade the darker the hour gets: dust catches the last sun.</summary>
    public float Dusk { get; init; }

    /// <summary>What the ground throws back by day into the shade of walls; the hour's own where nothing is said.</summary>
    public Color? Bounce { get; init; }

    /// <summary>After the hour has set its own air.</summary>
    public void Apply()
    {
        var around = Game.Current.Drawing.Surroundings;
        around.FogDensity *= Thickness;
        var glow = 1f + (Glow - 1f) * around.Darkness * around.Darkness;
        around.AmbientIntensity *= glow * (1f + Dusk * around.Darkness);
        around.SkyTop *= glow;
        around.Horizon *= glow;
        around.FogColor *= glow;
        if (Bounce is { } bounce)
            around.Ground = bounce * (1f - around.Darkness * 0.7f);
        around.FogColor = Tinted(around.FogColor);
        around.Horizon = Tinted(around.Horizon);
    }

    Color Tinted(Color color) => new(color.R * Tint.R, color.G * Tint.G, color.B * Tint.B, color.A);
}
