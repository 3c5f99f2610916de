using System.Numerics;

namespace ZarnWorld;

/// <summary>Still water that mirrors the sky. The land decides where its shore is, so it needs no form of its own.</summary>
public static class Water
{
    public static readonly Color Lake = new(0.1f, 0.24f, 0.27f),
        Sea = new(0.09f, 0.17f, 0.24f),
        Copper = new(0.12f, 0.52f, 0.5f);

    /// <param name="surface">Its centre lies at the water's height.</param>
    public static void Lay(Transform parent, Bounds surface, Color color)
    {
        var (x, z) = (surface.Extents.X, surface.Extents.Z);
        var builder = new MeshBuilder("Water") { Color = color };
        builder.Face(new(-x, 0f, -z), new(-x, 0f, z), new(x, 0f, z), new(x, 0f, -z));
        (SceneryModel.From("Water", builder) with { CastsShadow = false }).Place(parent, surface.Centre);
    }
}
