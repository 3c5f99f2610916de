namespace ZarnStudios;

/// <summary>Records the location of a surface's baked light while a world is being built.</summary>
public sealed class LightmapExtracter : Component
{
    public LightmapDataStorage storedData = new();

    public void Extract(Renderer? rend)
    {
        if (rend)
            storedData = LightmapDataStorage.Of(rend);
    }

    /// <summary>Adds another component with a record of its own on each call.</summary>
    public void Extract() => SceneObject.AddComponent<LightmapExtracter>().Extract(GetComponent<MeshRenderer>());
}
