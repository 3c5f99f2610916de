namespace ZarnStudios;

/// <summary>One of a car's stats: a number that counts up to its value, a bar, and the gain from an upgrade.</summary>
public sealed class StatBar : Component
{
    const float Seconds = 0.6f;
    const float BarHeight = 14f;

    [Authored]
    public RollingNumber Amount = null!;

    [Authored]
    public TextLabel Gain = null!;

    [Authored]
    public Image Fill = null!;

    [Authored]
    public Image GainFill = null!;

    /// <param name="full">The value that fills the bar.</param>
    public void Show(int value, int gain, float full)
    {
        Amount.Set(value);
        Gain.Text = gain > 0 ? $"+{gain.Localized()}" : "";
        Grow(Fill, value / full);
        Grow(GainFill, gain > 0 ? (value + gain) / full : 0f);
    }

    static void Grow(Image bar, float share)
    {
        Tween.Stop(bar);
        Tween
            .Value(bar.FillAmount, amount => bar.FillAmount = amount, Math.Clamp(share, 0f, 1f), Seconds)
            .Ease(Easings.OutCubic)
            .Unscaled()
            .For(bar);
    }

    public static StatBar Add(Component column, string name, float width)
    {
        var row = Kit.Area(column, name).Sized(width, 58f);
        Kit.Text(row, name, Sizes.Caption, "Name", isBold: true, color: Palette.Muted).Sized(width - 180f, 32f).At(0f, 1f);
        var gain = Kit.Text(row, "", Sizes.Caption, "Gain", isBold: true, color: Palette.Good, alignment: TextAlignment.Right)
            .Sized(90f, 32f)
            .At(1f, 1f, -90f);
        var number = Kit.Text(row, "", Sizes.Body, "Value", isBold: true, alignment: TextAlignment.Right).Sized(90f, 34f).At(1f, 1f);
        gain.Wraps = false;
        number.Wraps = false;
        number.HasEvenDigits = true;
        var rail = Kit.Fill(row, "Bar", Palette.Sunk, BarHeight).Sized(width, BarHeight).At(0f, 0f, 0f, 6f);
        var (after, now) = (Bar("After", Palette.Good), Bar("Now", Palette.Accent));
        var rolling = number.SceneObject.AddComponent<RollingNumber>();
        return row.SceneObject.AddComponent<StatBar>(b =>
        {
            b.Amount = rolling;
            b.Gain = gain;
            b.Fill = now;
            b.GainFill = after;
        });

        Image Bar(string part, Color color)
        {
            var bar = Kit.Fill(rail, part, color, BarHeight).FillingAll(3f);
            bar.Fill = ImageFill.Horizontal;
            bar.FillAmount = 0f;
            bar.CatchesPointer = false;
            return bar;
        }
    }
}
