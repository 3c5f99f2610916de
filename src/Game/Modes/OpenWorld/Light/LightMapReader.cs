namespace ZarnStudios;

/// <summary>Stores the lightmap location of a cell's detailed mesh, and applies it to each new instance.</summary>
public sealed class LightMapReader : Component
{
    [Runtime]
    public Renderer? prefabRenderer;
    public LightmapDataStorage storedDataLod0 = new();

    MeshRenderer? Piece => Transform.ChildCount > 0 ? Transform.GetChild(0).GetComponent<MeshRenderer>() : null;

    public void InstantiatedObject(SceneObject Instance)
    {
        prefabRenderer = Instance.GetComponent<Renderer>();
        if (prefabRenderer)
            storedDataLod0.ApplyTo(prefabRenderer);
    }

    public void Extract()
    {
        if (Piece is { } piece)
            storedDataLod0 = LightmapDataStorage.Of(piece);
    }

    public void GetInstanceForLightmap()
    {
        GetComponent<DistanceLODWithProbes>()?.LoadFine();
        if (Piece is { } piece)
            piece.IsStatic = true;
    }

    public void RemoveInstanceForLightmap()
    {
        if (Piece is { } piece)
        {
            piece.IsStatic = false;
            piece.Mesh = null;
        }
    }
}
