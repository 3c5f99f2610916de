using System.Numerics;

namespace ZarnEngine;

public enum ImageFill
{
    None,
    Horizontal,
    Vertical,

    /// <summary>Fills a sector, starting at <see cref="Image.FillFrom"/>. Only works on images without a sprite or texture.</summary>
    Radial,
}

/// <summary>A picture or a plain rectangle. It can also have rounded corners, or be an outline, a ring or a soft shadow.</summary>
public sealed class Image : Graphic
{
    public Sprite? Sprite
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>A whole texture, such as a minimap or a photo. It takes precedence over the sprite.</summary>
    public Texture? Texture
    {
        get;
        set => Change(ref field, value);
    }

    public bool KeepsAspect
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Whether the picture fills the rectangle and is cropped where its shape doesn't fit, like a photo in a frame.</summary>
    public bool IsCropped
    {
        get;
        set => Change(ref field, value);
    }

    public ImageFill Fill
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Visible share, from 0 to 1.</summary>
    public float FillAmount
    {
        get;
        set => Change(ref field, Math.Clamp(value, 0f, 1f));
    } = 1f;

    /// <summary>Angle at which a radial fill begins, in degrees clockwise from the top.</summary>
    public float FillFrom
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Whether a radial fill runs counterclockwise.</summary>
    public bool FillsBackward
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>
    /// Radius of the corners, in canvas units. It is limited to half the shorter side, which turns a square into a circle.
    /// </summary>
    public float CornerRadius
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>
    /// Width of an outline inside the edge, in canvas units; with a radial fill, it makes an arc. 0 fills the whole area.
    /// </summary>
    public float OutlineWidth
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Width over which the edge fades out, in canvas units. Used for shadows and glows.</summary>
    public float Softness
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Width of a soft shadow around and below the image, in canvas units.</summary>
    public float ShadowSize
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Color at the lower edge, if it differs from the one at the top.</summary>
    public Color? LowerColor
    {
        get;
        set => Change(ref field, value);
    }

    internal override void Paint(Painter painter)
    {
        var (min, max) = (Rect.LocalMin, Rect.LocalMax);
        if (max.X <= min.X || max.Y <= min.Y || Fill != ImageFill.None && FillAmount == 0f)
            return;
        var color = ShownColor;
        var style = new AreaStyle(color, LowerColor is { } lower ? lower : color, CornerRadius, OutlineWidth, Softness);
        if (ShadowSize > 0f)
        {
            var (shade, drop) = (new Color(0f, 0f, 0f, 0.45f * color.A), new Vector2(0f, ShadowSize * 0.25f));
            painter.Area(min - drop, max - drop, new(shade, shade, CornerRadius + ShadowSize * 0.5f, Softness: ShadowSize));
        }
        Texture? texture;
        if (Texture)
            texture = Texture;
        else
            texture = Sprite ? Sprite.Texture : null;
        if (texture == null)
        {
            if (Fill == ImageFill.Radial)
                painter.Sector(min, max, FillFrom, FillsBackward ? -FillAmount : FillAmount, style);
            else
            {
                Cut(ref min, ref max);
                painter.Area(min, max, style);
            }
            return;
        }

        var pictureSize = Texture ? new(Texture.Width, Texture.Height) : Sprite!.Size;
        if (KeepsAspect)
            Fit(pictureSize, ref min, ref max);
        var (textureMin, textureMax) = Texture ? (Vector2.Zero, Vector2.One) : (Sprite!.TextureMin, Sprite.TextureMax);
        if (texture is VectorPicture vector)
            painter.Picture(vector, min, max, color, style.Lower);
        else if (!Texture && Sprite!.Border != Vector4.Zero)
            painter.NineSlices(Sprite, min, max, style);
        else
        {
            if (IsCropped)
                Crop(pictureSize, max - min, ref textureMin, ref textureMax);
            if (Fill is ImageFill.Horizontal)
                textureMax.X = textureMin.X + (textureMax.X - textureMin.X) * FillAmount;
            if (Fill is ImageFill.Vertical)
                textureMin.Y = textureMax.Y - (textureMax.Y - textureMin.Y) * FillAmount;
            Cut(ref min, ref max);
            painter.Area(min, max, style with { Texture = texture, TextureMin = textureMin, TextureMax = textureMax });
        }
    }

    void Cut(ref Vector2 min, ref Vector2 max)
    {
        if (Fill == ImageFill.Horizontal)
            max.X = min.X + (max.X - min.X) * FillAmount;
        if (Fill == ImageFill.Vertical)
            max.Y = min.Y + (max.Y - min.Y) * FillAmount;
    }

    static void Crop(Vector2 picture, Vector2 size, ref Vector2 textureMin, ref Vector2 textureMax)
    {
        var shown = size / (picture * MathF.Max(size.X / picture.X, size.Y / picture.Y));
        var lost = (textureMax - textureMin) * (Vector2.One - shown) * 0.5f;
        textureMin += lost;
        textureMax -= lost;
    }

    static void Fit(Vector2 picture, ref Vector2 min, ref Vector2 max)
    {
        var size = max - min;
        var fitted = picture * MathF.Min(size.X / picture.X, size.Y / picture.Y);
        min += (size - fitted) * 0.5f;
        max = min + fitted;
    }
}
