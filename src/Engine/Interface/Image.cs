namespace ZarnEngine;

public enum ImageFill { None, Horizontal, Vertical, Radial }

/// <summary>A picture, or a plain rectangle without one.</summary>
public sealed class Image : Graphic
{
    public Sprite? Sprite { get; set; }
    /// <summary>A texture that isn't cut: a minimap, a photo. Wins over the sprite.</summary>
    public Texture? Texture { get; set; }
    public bool KeepsAspect { get; set; }
    public ImageFill Fill { get; set; }
    /// <summary>Share that is shown, 0..1.</summary>
    public float FillAmount { get; set; } = 1f;
    /// <summary>Rounded corners, canvas units.</summary>
    public float CornerRadius { get; set; }
}
