namespace ZarnStudios;

/// <summary>A finishing position on a round plate: gold, silver, bronze, and plain from the fourth on.</summary>
public sealed class PlaceBadge : Component
{
    static readonly Color[] Metals = [Palette.Gold, Color.Parse("#C9D3E0"), Color.Parse("#D98B52"), Color.Parse("#5C6A82")];

    [Authored]
    public Image Plate = null!;

    [Authored]
    public TextLabel Digit = null!;

    /// <summary>Position from 1, or 0 for none.</summary>
    [Runtime]
    public int Place { get; private set; }

    public void Show(int place)
    {
        Place = place;
        SceneObject.SetActive(place > 0);
        if (place <= 0)
            return;
        Plate.Color = Metals[Math.Min(place, Metals.Length) - 1];
        Digit.Text = place.ToString();
    }

    public static PlaceBadge Add(Component parent, float size, string name = "Badge")
    {
        var plate = Kit.Fill(parent, name, Palette.Gold, size).Sized(size, size);
        plate.ShadowSize = size * 0.2f;
        var ring = Kit.Fill(plate, "Ring", Palette.BackLow with { A = 0.35f }, size).FillingAll(size * 0.07f);
        ring.OutlineWidth = size * 0.03f;
        var number = Kit.Text(plate, "1", size * 0.62f, "Number", isBold: true, color: Palette.BackLow, alignment: TextAlignment.Middle)
            .Filling();
        number.Wraps = false;
        return plate.SceneObject.AddComponent<PlaceBadge>(b => (b.Plate, b.Digit) = (plate, number));
    }
}
