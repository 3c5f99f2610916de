namespace ZarnEngine;

/// <summary>Light from the sky, and fog, of the running game.</summary>
public sealed class Surroundings
{
    public Color SkyTop { get; set; } = new(0.25f, 0.47f, 0.8f);
    public Color Horizon { get; set; } = new(0.75f, 0.84f, 0.92f);
    public Color Ground { get; set; } = new(0.32f, 0.31f, 0.3f);

    /// <summary>0 a clear sky, 1 a closed cover.</summary>
    public float Cloudiness { get; set; } = 0.4f;

    /// <summary>How strongly the sky lights what the sun doesn't.</summary>
    public float AmbientIntensity { get; set; } = 1f;

    /// <summary>Share of sun and sky that is left where the player is: less in rooms whose light has gone out.</summary>
    public float LightLeft { get; set; } = 1f;
    public Color FogColor { get; set; } = new(0.75f, 0.84f, 0.92f);

    /// <summary>Share of the view lost per metre, exponentially; 0 is no fog.</summary>
    public float FogDensity { get; set; } = 0.0015f;

    /// <summary>0 by day, 1 at night: how much lamps are needed.</summary>
    public float Darkness { get; set; }

    /// <summary>Height of a hall's lamps: what shines mirrors them in place of the sky. 0 in the open air; metres.</summary>
    public float LampHeight { get; set; }

    public LightmapMode LightmapMode { get; set; }

    /// <summary>Nothing is baked per surface: a set tints the sky's light by the mean colour of its first texture.</summary>
    public IReadOnlyList<Lightmap> Lightmaps { get; private set; } = [];
    public Color AmbientTint { get; private set; } = Color.White;

    /// <summary>Replaces the set that is there.</summary>
    public void InstallLightmaps(IReadOnlyList<Lightmap> set)
    {
        Lightmaps = set;
        AmbientTint = set.Count > 0 && set[0].Colour is PictureTexture first ? first.MeanColor() : Color.White;
    }
}
