using System.Text.RegularExpressions;

namespace ZarnStudios;

public sealed partial class EnvironmentManager
{
    [Runtime]
    Texture[] garagelightmapColor = [];

    [Runtime]
    Texture[] garagelightmapDir = [];

    [Runtime]
    AssetRequest<IReadOnlyList<Texture>>? handleGarage;

    [Authored(Optional = true)]
    public Texture[] _lightmapColor = [];

    [Authored(Optional = true)]
    public Texture[] _lightmapDir = [];

    [Authored(Optional = true)]
    public Texture[] _shadowMask = [];

    [Authored(Optional = true)]
    public Texture[] _banklightmapColor = [];

    [Authored(Optional = true)]
    public Texture[] _banklightmapDir = [];

    [Authored(Optional = true)]
    public Texture[] _bankshadowMask = [];

    [Authored(Optional = true)]
    public Texture[] _ENVlightmapColor = [];

    [Authored(Optional = true)]
    public Texture[] _ENVlightmapDir = [];

    [Authored(Optional = true)]
    public Texture[] _ENVshadowMask = [];

    static Surroundings Light => Game.Current.Drawing.Surroundings;

    public void ENVLightmap()
    {
        Light.LightmapMode = LightmapMode.CombinedDirectional;
        ApplyLightmaps(_ENVlightmapColor, _ENVlightmapDir, _ENVshadowMask);
    }

    public void PoliceOfficeLightmap()
    {
        Light.LightmapMode = LightmapMode.NonDirectional;
        ApplyLightmaps(_lightmapColor, _lightmapDir, _shadowMask);
    }

    public void BankOfficeLightmap()
    {
        Light.LightmapMode = LightmapMode.NonDirectional;
        ApplyLightmaps(_banklightmapColor, _banklightmapDir, _bankshadowMask);
    }

    /// <summary>Installs the lightmaps of the current scene. Those of the garage follow once they're loaded.</summary>
    void ApplySceneLightmaps()
    {
        if (sceneEnum == SceneEnum.game)
            ENVLightmap();
        else if (sceneEnum == SceneEnum.garage)
            LoadGarageLightmaps("garage_light", "garage_dir");
    }

    async void LoadGarageLightmaps(string colorLabel, string directionLabel)
    {
        var colors = Game.Current.Assets.LoadLabelAsync<Texture>(colorLabel);
        if (await LoadSorted(colors) is not { } loadedColors)
            return;
        handleGarage = colors;
        if (sceneEnum == SceneEnum.garage)
            garagelightmapColor = loadedColors;
        if (await LoadSorted(Game.Current.Assets.LoadLabelAsync<Texture>(directionLabel)) is not { } loadedDirections)
            return;
        if (sceneEnum != SceneEnum.garage)
            return;
        garagelightmapDir = loadedDirections;
        InstallGarageLightmaps();
    }

    async Task<Texture[]?> LoadSorted(AssetRequest<IReadOnlyList<Texture>> request)
    {
        if (await request.Task is { } textures)
            return [.. textures.OrderBy(t => ExtractNumber(t.Name))];
        Log.Error("Failed to load lightmaps!");
        return null;
    }

    void InstallGarageLightmaps()
    {
        Light.LightmapMode = LightmapMode.NonDirectional;
        if (garagelightmapColor.Length > 0)
            ApplyLightmaps(garagelightmapColor, garagelightmapDir, _shadowMask);
        else
            Log.Warning("The garage's lightmaps were never loaded: the current ones stay.");
    }

    /// <summary>Returns the number in a name like "Lightmap-7_light", or 0 if there is none.</summary>
    public int ExtractNumber(string name) =>
        LightmapNumber().Match(name) is { Success: true } found && int.TryParse(found.Groups[1].Value, out var number) ? number : 0;

    /// <summary>
    /// Installs lightmaps. Entry i of each array belongs to slot i, and the array of colors determines the number of slots.
    /// </summary>
    public void ApplyLightmaps(Texture[] color, Texture[]? dir, Texture[]? shadowMask) =>
        Light.InstallLightmaps([
            .. color.Select((texture, i) => new Lightmap(texture, dir?.ElementAtOrDefault(i), shadowMask?.ElementAtOrDefault(i))),
        ]);

    [GeneratedRegex(@"Lightmap-(\d+)")]
    private static partial Regex LightmapNumber();
}
