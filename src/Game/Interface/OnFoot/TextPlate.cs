using System.Numerics;

namespace ZarnStudios;

/// <summary>What a player has written, or his name, on a dark plate just as large: it can be read before any house or sky.</summary>
public sealed class TextPlate : Component
{
    const float PlateOpacity = 0.6f;

    /// <summary>Around the text, canvas units.</summary>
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

    /// <summary>Canvas units.</summary>
    public Vector2 Size => plate.RectOf().Size;

    /// <param name="widest">A longer text goes on in the next line.</param>
    public void Write(string text, Color color, float opacity, float widest = float.PositiveInfinity)
    {
        (label.Text, label.Color) = (text, color with { A = opacity });
        plate.Color = Palette.BackLow with { A = PlateOpacity * opacity };
        // Rounded up: a hair too narrow would send the last word into a line of its own.
        var width = MathF.Min(MathF.Ceiling(label.PreferredSize.X) + 1f, widest - 2f * Margin.X);
        plate.RectOf().SetSize(width + 2f * Margin.X, label.HeightWithin(width) + 2f * Margin.Y);
    }

    public static TextPlate Add(Component parent, string name)
    {
        var plate = Kit.Fill(parent, name, Palette.BackLow, 8f).Hidden();
        var label = Kit.Text(plate, "", Sizes.Caption, isBold: true).Filling(Margin.X, 0f, Margin.X, 0f);
        // Whatever somebody writes is shown as he wrote it.
        (plate.CatchesPointer, label.ReadsMarks) = (false, false);
        return plate.SceneObject.AddComponent<TextPlate>(p => (p.plate, p.label) = (plate, label));
    }
}
