using System.Numerics;

namespace ZarnStudios;

/// <summary>A player's message or name on a dark plate, which makes it readable in front of any background.</summary>
public sealed class TextPlate : Component
{
    const float PlateOpacity = 0.6f;

    /// <summary>Space around the text, in canvas units.</summary>
    static readonly Vector2 Margin = new(12f, 4f);

    [Authored]
    public Image plate = null!;

    [Authored]
    public TextLabel label = null!;

    public bool IsShown
    {
        get => SceneObject.ActiveSelf;
        set
        {
            if (value != IsShown)
                SceneObject.SetActive(value);
        }
    }

    /// <summary>In canvas units.</summary>
    public Vector2 Size => plate.RectOf().Size;

    /// <param name="maxWidth">Maximum width in canvas units. Longer texts wrap.</param>
    public void Write(string text, Color color, float opacity, float maxWidth = float.PositiveInfinity)
    {
        label.Text = text;
        label.Color = color with { A = opacity };
        plate.Color = Palette.BackLow with { A = PlateOpacity * opacity };
        // Rounded up: the last word would wrap if the plate were only slightly too narrow.
        var width = MathF.Min(MathF.Ceiling(label.PreferredSize.X) + 1f, maxWidth - 2f * Margin.X);
        plate.RectOf().SetSize(width + 2f * Margin.X, label.HeightWithin(width) + 2f * Margin.Y);
    }

    public static TextPlate Add(Component parent, string name)
    {
        var plate = Kit.Fill(parent, name, Palette.BackLow, 8f).Hidden();
        var label = Kit.Text(plate, "", Sizes.Caption, isBold: true).Filling(Margin.X, 0f, Margin.X, 0f);
        // Players' texts are shown as they are, without interpreting markup.
        plate.CatchesPointer = false;
        label.ReadsMarkup = false;
        return plate.SceneObject.AddComponent<TextPlate>(p => (p.plate, p.label) = (plate, label));
    }
}
