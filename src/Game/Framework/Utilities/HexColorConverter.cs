namespace ZarnStudios;

/// <summary>Reads the color from a catalog item's description, such as "#RRGGBB_0.1f_0.8f".</summary>
public static class HexColorConverter
{
    public static bool IsColor(string? text) => text is ['#', ..];

    /// <summary>Returns white for a text that isn't a color, and magenta for a malformed one.</summary>
    public static Color HexToColorUsingEngine(string? text)
    {
        if (text is not ['#', ..])
            return Color.White;
        if (Color.TryParse(text.Split('_')[0], out var color))
            return color;
        Log.Error("Hex parse failed: " + text);
        return new(1f, 0f, 1f);
    }
}
