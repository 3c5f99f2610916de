namespace ZarnEngine;

/// <summary>Ambient light and fog of the running game.</summary>
public sealed class Surroundings
{
    public Color SkyTop { get; set; } = new(0.25f, 0.47f, 0.8f);
    public Color Horizon { get; set; } = new(0.75f, 0.84f, 0.92f);
    public Color Ground { get; set; } = new(0.32f, 0.31f, 0.3f);

    /// <summary>From 0 for a clear sky to 1 for an overcast one.</summary>
    public float Cloudiness { get; set; } = 0.4f;

    /// <summary>Strength of the ambient light from the sky.</summary>
    public float AmbientIntensity { get; set; } = 1f;

    /// <summary>Multiplier for sunlight and ambient light. A power cut lowers it indoors.</summary>
    public float LightLeft { get; set; } = 1f;

    public Color FogColor { get; set; } = new(0.75f, 0.84f, 0.92f);

    /// <summary>Density of the exponential fog, per meter; 0 for no fog.</summary>
    public float FogDensity { get; set; } = 0.0015f;

    /// <summary>From 0 by day to 1 at night, when lamps shine at full strength.</summary>
    public float Darkness { get; set; }

    /// <summary>How strongly street lamps light the ground, from 0 to 1. Headlights add less to it then.</summary>
    public float StreetLight { get; set; }

    /// <summary>Height of a hall's lamps, in meters. Shiny surfaces reflect them instead of the sky. 0 outdoors.</summary>
    public float LampHeight { get; set; }

    public LightmapMode LightmapMode { get; set; }

    /// <summary>
    /// Baked light isn't applied to individual surfaces. Instead, the mean color of the first texture tints the sky's light.
    /// </summary>
    public IReadOnlyList<Lightmap> Lightmaps { get; private set; } = [];

    public Color AmbientTint { get; private set; } = Color.White;

    /// <summary>Replaces the current lightmaps.</summary>
    public void InstallLightmaps(IReadOnlyList<Lightmap> set)
    {
        Lightmaps = set;
        AmbientTint = set.Count > 0 && set[0].Color is PictureTexture first ? first.MeanColor() : Color.White;
    }
}
