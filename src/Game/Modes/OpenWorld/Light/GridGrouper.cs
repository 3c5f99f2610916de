namespace ZarnStudios;

/// <summary>The scene's baked light from a flat row of textures: direction, colour and shadow of one slot after the other.</summary>
public sealed class GridGrouper : Component
{
    public Texture[] textures = [];

    /// <summary>What is left of an unfinished slot doesn't count.</summary>
    public void SetLightMapDataRuntime() =>
        Game.Current.Drawing.Surroundings.InstallLightmaps([
            .. Enumerable
                .Range(0, textures.Length / 3)
                .Select(i => new Lightmap(textures[3 * i + 1], textures[3 * i], textures[3 * i + 2])),
        ]);
}
