namespace ZarnStudios;

/// <summary>Installs the scene's lightmaps from a flat list of textures, three for each lightmap: direction, color and shadow.</summary>
public sealed class GridGrouper : Component
{
    public Texture[] textures = [];

    /// <summary>Installs the lightmaps. Ignores an incomplete group of textures at the end of the list.</summary>
    public void SetLightMapDataRuntime() =>
        Game.Current.Drawing.Surroundings.InstallLightmaps([
            .. Enumerable
                .Range(0, textures.Length / 3)
                .Select(i => new Lightmap(textures[3 * i + 1], textures[3 * i], textures[3 * i + 2])),
        ]);
}
