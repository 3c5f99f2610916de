namespace Nimbo.UI;

/// <summary>Recognizes rare rewards by their IDs.</summary>
static class Rarity
{
    static readonly Color Clothing = Color.Parse("#B57BFF");

    /// <summary>Returns the color of the light behind a reward, or null for common ones.</summary>
    public static Color? LightOf(string id) =>
        id switch
        {
            "UQ" => Palette.Gem,
            _ when id.StartsWith("car", StringComparison.Ordinal) || id.EndsWith("_gold", StringComparison.Ordinal) => Palette.Gold,
            _ when id.Contains("boost") => Palette.Accent,
            _ when SimpleIcon.IsClothing(id) => Clothing,
            _ => null,
        };
}
