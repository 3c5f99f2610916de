using System.Globalization;

namespace ZarnEngine;

/// <summary>
/// Reads the markup tags in a text: &lt;b&gt;, &lt;i&gt;, &lt;color=…&gt;, &lt;size=…&gt; and their closing tags. Anything else stays text.
/// </summary>
struct MarkupReader(float fontSize)
{
    const int MaxDepth = 8;

    // Allocated when needed: most texts have no tags.
    Color[]? colors;
    float[]? scales;
    int bold;
    int slanted;
    int colored;
    int sized;

    public readonly bool IsBold => bold > 0;
    public readonly bool IsSlanted => slanted > 0;
    public readonly bool IsColored => colored > 0;
    public readonly Color Color => colored > 0 ? colors![colored - 1] : default;
    public readonly float Scale => sized > 0 ? scales![sized - 1] : 1f;

    /// <summary>Applies the tag that starts here and returns its length. Returns 0 if there is no valid tag.</summary>
    public int ReadTag(ReadOnlySpan<char> text)
    {
        var end = text[..Math.Min(text.Length, 40)].IndexOf('>');
        if (end < 0)
            return 0;
        var tag = text[1..end];
        if (Is(tag, "b"))
            bold++;
        else if (Is(tag, "/b"))
            bold = Math.Max(bold - 1, 0);
        else if (Is(tag, "i"))
            slanted++;
        else if (Is(tag, "/i"))
            slanted = Math.Max(slanted - 1, 0);
        else if (Is(tag, "/color"))
            colored = Math.Max(colored - 1, 0);
        else if (Is(tag, "/size"))
            sized = Math.Max(sized - 1, 0);
        else if (
            tag.StartsWith("color=", StringComparison.OrdinalIgnoreCase)
            && colored < MaxDepth
            && TryReadColor(tag[6..].Trim('"'), out var color)
        )
            (colors ??= new Color[MaxDepth])[colored++] = color;
        else if (tag.StartsWith("size=", StringComparison.OrdinalIgnoreCase) && sized < MaxDepth && TryReadScale(tag[5..], out var scale))
            (scales ??= new float[MaxDepth])[sized++] = scale;
        else
            return 0;
        return end + 1;

        static bool Is(ReadOnlySpan<char> tag, string name) => tag.Equals(name, StringComparison.OrdinalIgnoreCase);
    }

    readonly bool TryReadScale(ReadOnlySpan<char> size, out float scale)
    {
        var isShare = size.EndsWith("%");
        var isRead = float.TryParse(size.TrimEnd('%'), CultureInfo.InvariantCulture, out scale) && scale is > 0f and < 1000f;
        scale /= isShare ? 100f : fontSize;
        return isRead;
    }

    static bool TryReadColor(ReadOnlySpan<char> name, out Color color)
    {
        if (name.StartsWith("#"))
            return Color.TryParse(name.ToString(), out color);
        (var isKnown, color) = name switch
        {
            "black" => (true, Color.Black),
            "white" => (true, Color.White),
            "red" => (true, Color.Red),
            "green" => (true, Color.Green),
            "blue" => (true, Color.Blue),
            "yellow" => (true, Color.Yellow),
            "grey" or "gray" => (true, Color.Gray),
            "orange" => (true, new Color(1f, 0.65f, 0f)),
            _ => (false, Color.White),
        };
        return isKnown;
    }
}
