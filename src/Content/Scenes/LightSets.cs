namespace ZarnContent;

/// <summary>The lightmaps of each place. They only tint the ambient light, so a single pixel is enough.</summary>
static class LightSets
{
    static readonly Color Garage = new(1f, 0.95f, 0.88f);
    static readonly Color World = new(1f, 1f, 1f);
    static readonly Color PoliceOffice = new(0.86f, 0.93f, 1f);
    static readonly Color Bank = new(1f, 0.94f, 0.8f);
    static readonly Color Flat = new(0.5f, 0.5f, 1f);

    public static Texture[] OfWorld => [Texel("Lightmap-0_world", World)];
    public static Texture[] OfPoliceOffice => [Texel("Lightmap-0_police", PoliceOffice)];
    public static Texture[] OfBank => [Texel("Lightmap-0_bank", Bank)];

    /// <summary>Only the garage's lightmaps are loaded by label.</summary>
    public static void Register(AssetStore assets)
    {
        assets.Register("Light/Garage color", () => Texel("Lightmap-0_garage", Garage), "garage_light");
        assets.Register("Light/Garage direction", () => Texel("Lightmap-0_garage_dir", Flat), "garage_dir");
    }

    static PictureTexture Texel(string name, Color color) =>
        new(1, 1, [(byte)(color.R * 255f), (byte)(color.G * 255f), (byte)(color.B * 255f), 255]) { Name = name };
}
