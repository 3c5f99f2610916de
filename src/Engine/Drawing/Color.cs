using System.Numerics;

namespace ZarnEngine;

/// <summary>Red, green, blue and opacity, 0 to 1. The colors are gamma-encoded, as for a screen (not linear).</summary>
public record struct Color(float R, float G, float B, float A = 1f)
{
    public static Color White => new(1f, 1f, 1f);
    public static Color Black => new(0f, 0f, 0f);
    public static Color Clear => new(0f, 0f, 0f, 0f);
    public static Color Gray => new(0.5f, 0.5f, 0.5f);
    public static Color Red => new(1f, 0f, 0f);
    public static Color Green => new(0f, 1f, 0f);
    public static Color Blue => new(0f, 0f, 1f);
    public static Color Yellow => new(1f, 0.92f, 0.016f);

    public static Color Lerp(Color a, Color b, float t) =>
        new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);

    public static Color operator *(Color c, float by) => new(c.R * by, c.G * by, c.B * by, c.A);

    /// <summary>
    /// Converts the color to linear light, in which lights can be added. A gamma of 2 approximates the screen's curve, as in the shaders.
    /// </summary>
    public readonly Vector4 ToLinear() => new(R * R, G * G, B * B, A);

    /// <summary>Packs the color into one byte for each component, with red in the lowest.</summary>
    public readonly uint ToBytes() => (uint)(Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24);

    /// <summary>Parses "#RRGGBB" or "#RRGGBBAA". The number sign is optional.</summary>
    public static bool TryParse(string? text, out Color color)
    {
        color = White;
        var digits = (text ?? "").AsSpan().TrimStart('#');
        if (digits.Length is not (6 or 8) || !uint.TryParse(digits, System.Globalization.NumberStyles.HexNumber, null, out var value))
            return false;
        if (digits.Length == 6)
            value = value << 8 | 0xFF;
        color = new((value >> 24) / 255f, (value >> 16 & 255) / 255f, (value >> 8 & 255) / 255f, (value & 255) / 255f);
        return true;
    }

    public static Color Parse(string text) =>
        TryParse(text, out var color) ? color : throw new FormatException($"\"{text}\" isn't a color.");

    public readonly string ToHex() => $"{Byte(R):X2}{Byte(G):X2}{Byte(B):X2}{Byte(A):X2}";

    /// <summary>Converts a color component from 0 to 1 into a byte.</summary>
    public static byte Byte(float part) => (byte)(Math.Clamp(part, 0f, 1f) * 255f + 0.5f);
}
