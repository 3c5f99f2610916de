namespace ZarnStudios;

/// <summary>Restores the baked light of a surface that is loaded after the scene.</summary>
public sealed class AdressableLightMapReader : Component
{
    public LightmapDataStorage storedDataLod0 = new();

    protected override void OnStart() => ApplyLightMap();

    public void ApplyLightMap()
    {
        if (GetComponent<Renderer>() is { } own)
            storedDataLod0.ApplyTo(own);
    }

    public void SaveLightMap()
    {
        if (GetComponent<Renderer>() is { } own)
            storedDataLod0 = LightmapDataStorage.Of(own);
    }
}
