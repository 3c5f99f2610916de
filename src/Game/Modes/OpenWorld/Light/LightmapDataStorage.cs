using System.Numerics;

namespace ZarnStudios;

/// <summary>Location of a surface's baked light in the scene's lightmaps.</summary>
/// <param name="scaleOffset">Scale in x and y, offset in z and w.</param>
public sealed record LightmapDataStorage(int lightmapIndex, Vector4 scaleOffset)
{
    public LightmapDataStorage()
        : this(0, default) { }

    public LightmapDataStorage(int index, float x, float y, float z, float w)
        : this(index, new(x, y, z, w)) { }

    public static LightmapDataStorage Of(Renderer renderer) => new(renderer.LightmapIndex, renderer.LightmapScaleOffset);

    public void ApplyTo(Renderer renderer) => (renderer.LightmapIndex, renderer.LightmapScaleOffset) = (lightmapIndex, scaleOffset);
}
