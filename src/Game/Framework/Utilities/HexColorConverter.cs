namespace ZarnStudios;

/// <summary>Reads the colour out of a catalogue item's description, such as "#RRGGBB_0.1f_0.8f".</summary>
public static class HexColorConverter
{
    public static bool IsColor(string? text) => text is ['#', ..];

    /// <summary>White for a text that names no colour.</summary>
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
