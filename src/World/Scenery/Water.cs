using System.Numerics;

namespace ZarnWorld;

/// <summary>Still water that mirrors the sky. It's a plain rectangle, because the terrain defines the shoreline.</summary>
public static class Water
{
    public static readonly Color Lake = new(0.1f, 0.24f, 0.27f);
    public static readonly Color Sea = new(0.09f, 0.17f, 0.24f);
    public static readonly Color Copper = new(0.12f, 0.52f, 0.5f);

    /// <param name="surface">Area of the water. Its center is at the height of the surface.</param>
    public static void Lay(Transform parent, Bounds surface, Color color)
    {
        var (x, z) = (surface.Extents.X, surface.Extents.Z);
        var builder = new MeshBuilder("Water") { Color = color };
        builder.Face(new(-x, 0f, -z), new(-x, 0f, z), new(x, 0f, z), new(x, 0f, -z));
        (SceneryModel.From("Water", builder) with { CastsShadow = false }).Place(parent, surface.Center);
    }
}
