using System.Numerics;

namespace ZarnEngine;

/// <summary>The root of an interface: fills the window, whatever its size, in units of the reference size.</summary>
public sealed class Canvas : Component
{
    public Vector2 ReferenceSize { get; set; } = new(1920f, 1080f);
    /// <summary>0 keeps the reference width, 1 the height.</summary>
    public float MatchHeight { get; set; } = 0.5f;
    /// <summary>Higher ones lie above.</summary>
    public int SortingOrder { get; set; }
}
