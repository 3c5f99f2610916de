namespace ZarnStudios;

/// <summary>A level that is loaded by its asset address.</summary>
public sealed class SceneLevelReference
{
    public AssetReference? assetReference;
}
