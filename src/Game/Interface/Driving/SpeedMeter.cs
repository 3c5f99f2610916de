using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Speed, gear and engine speed of a car, below the middle of the picture.</summary>
public sealed class SpeedMeter : Component
{
    /// <summary>Made once, so that a changing speed costs no memory.</summary>
    static readonly string[] Numbers = [.. Enumerable.Range(0, 500).Select(static speed => speed.ToString())];

    /// <summary>Share of the highest engine speed from which the bar warns.</summary>
    const float RedLine = 0.9f;

    [Authored] public TextLabel Speed = null!, Gear = null!;
    [Authored] public Image Revs = null!;
    [Runtime] public Vehicle? Car;

    protected override void OnLateFrame()
    {
        if (!Car) return;
        var stats = Car.Stats;
        Speed.Text = Numbers[Math.Clamp((int)stats.currentSpeed, 0, Numbers.Length - 1)];
        Gear.Text = Car.CurrentGearToString;
        Revs.FillAmount = stats.engineRPM / MathF.Max(Car.Behaviour.Engine?.MaximumRPM ?? 0f, 1f);
        Revs.Color = Revs.FillAmount > RedLine ? Palette.Bad : Palette.Text;
    }

    public static SpeedMeter Add(Component parent)
    {
        const float width = 420f, height = 128f;
        var plate = Kit.Fill(parent, "Speed meter", Palette.BackLow with { A = 0.5f }, Sizes.PanelRadius).Sized(width, height)
            .At(0.5f, 0f, 0f, 46f);
        plate.CatchesPointer = false;
        var gear = Kit.Text(plate, "N", 56f, "Gear", isBold: true, color: Palette.Accent, alignment: TextAlignment.Middle).Sized(80f, 66f)
            .At(0f, 1f, 16f, -18f);
        var speed = Kit.Text(plate, "000", 92f, "Speed", isBold: true, alignment: TextAlignment.Right).Sized(210f, 100f)
            .At(1f, 1f, -104f, -2f);
        (speed.HasEvenDigits, speed.Wraps) = (true, false);
        Kit.Caption(plate, "km/h").At(1f, 1f, -24f, -58f);
        var revs = Kit.ProgressBar(plate, 0f, Palette.Text, "Revs");
        revs.Transform.Parent!.GetComponent<Image>()!.Sized(width - 40f, 12f).At(0.5f, 0f, 0f, 12f);
        return plate.SceneObject.AddComponent<SpeedMeter>(m => (m.Speed, m.Gear, m.Revs) = (speed, gear, revs));
    }
}
