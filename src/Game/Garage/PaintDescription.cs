using System.Globalization;

namespace ZarnStudios;

/// <summary>A paint as described by catalog items: "#FF0000_0.5f_0.8f" means color, metallic and smoothness.</summary>
public readonly record struct PaintDescription(Color Color, float Metallic, float Smoothness)
{
    const float DefaultValue = 0.2f;

    public static PaintDescription Parse(string? text)
    {
        var parts = text is ['#', ..] ? text.Split('_') : [];
        return new(HexColorConverter.HexToColorUsingEngine(text), Number(1), Number(2));

        float Number(int part) =>
            part < parts.Length
            && float.TryParse(parts[part].Replace("f", ""), NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
                ? value
                : DefaultValue;
    }

    public void ApplyTo(Material? material)
    {
        if (material)
        {
            material.Color = Color;
            material.Metallic = Metallic;
            material.Smoothness = Smoothness;
        }
    }
}
