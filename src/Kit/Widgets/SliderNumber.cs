using System.Globalization;

namespace ZarnKit;

/// <summary>Shows a slider's value beside it: as it is for whole numbers, otherwise as a percentage of the range.</summary>
public sealed class SliderNumber : Component
{
    [Authored]
    public Slider Slider { get; set; } = null!;

    [Authored]
    public TextLabel Label { get; set; } = null!;

    [Runtime]
    float shown = float.NaN;

    protected override void OnLateFrame()
    {
        if (shown == Slider.Value)
            return;
        shown = Slider.Value;
        Label.Text = Slider.WholeNumbers ? shown.ToString("0", CultureInfo.InvariantCulture) : $"{MathF.Round(Slider.Share * 100f)} %";
    }
}
