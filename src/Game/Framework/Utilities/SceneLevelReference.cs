namespace ZarnStudios;

/// <summary>A level that is loaded by its address.</summary>
public sealed class SceneLevelReference
{
    public AssetReference? assetReference;
}
