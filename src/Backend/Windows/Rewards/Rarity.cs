namespace Nimbo.UI;

/// <summary>Things that don't come every day, by their ids.</summary>
static class Rarity
{
    static readonly Color Clothing = Color.Parse("#B57BFF");

    /// <summary>The light behind the thing; null for everyday ones.</summary>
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
