using System.Numerics;

namespace ZarnEngine;

/// <summary>How an area is filled. Lengths are in canvas units.</summary>
readonly record struct AreaStyle(Color Upper, Color Lower, float CornerRadius = 0f, float OutlineWidth = 0f, float Softness = 0f)
{
    /// <summary>Null fills the area with plain color.</summary>
    public Texture? Texture { get; init; }

    public Vector2 TextureMin { get; init; }
    public Vector2 TextureMax { get; init; }
}
