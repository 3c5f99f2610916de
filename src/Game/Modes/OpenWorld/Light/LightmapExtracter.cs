namespace ZarnStudios;

/// <summary>Notes, while a world is built, where a surface's baked light lies.</summary>
public sealed class LightmapExtracter : Component
{
    public LightmapDataStorage storedData = new();

    public void Extract(Renderer? rend)
    {
        if (rend)
            storedData = LightmapDataStorage.Of(rend);
    }

    /// <summary>Each call leaves a note of its own on the object.</summary>
    public void Extract() => SceneObject.AddComponent<LightmapExtracter>().Extract(GetComponent<MeshRenderer>());
}
