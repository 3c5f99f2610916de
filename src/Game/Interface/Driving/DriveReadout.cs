using Rigwork.Core;

namespace ZarnStudios;

/// <summary>What a driver wants to know, until the real instruments come: speed, gear, engine speed, aids at work, lap times.</summary>
public sealed class DriveReadout : Component
{
    /// <summary>Made once, so that a changing speed costs no memory.</summary>
    static readonly string[] Numbers = [.. Enumerable.Range(0, 500).Select(i => i.ToString())];

    /// <summary>Kept for a moment: an aid that flickers at every step could not be read.</summary>
    const float AidSeconds = 0.4f;

    [Authored] public TestDriver Driver = null!;
    [Authored] public LapClock Clock = null!;
    [Authored] public TextLabel Speed = null!, Gear = null!, Lap = null!;
    [Authored] public Image Revs = null!;
    [Authored] public TextLabel[] Aids = [];
    [Runtime] readonly float[] aidLeft = new float[3];
    [Runtime] int shownTenths = -1;

    public static void Add(TestDriver driver, LapClock clock)
    {
        var canvas = Kit.Canvas("Instruments", takesFocus: false);
        var plate = Kit.Fill(canvas, "Plate", Palette.BackLow with { A = 0.55f }, Sizes.PanelRadius).Sized(430f, 210f)
            .At(1f, 0f, -Sizes.Edge, Sizes.Edge);
        var speed = Kit.Text(plate, "000", 104f, "Speed", isBold: true, alignment: TextAlignment.Right).Sized(250f).At(1f, 1f, -112f, -6f);
        speed.HasEvenDigits = true;
        Kit.Caption(plate, "km/h").At(1f, 1f, -Sizes.Margin, -80f);
        var gear = Kit.Text(plate, "N", 72f, "Gear", isBold: true, color: Palette.Accent, alignment: TextAlignment.Middle).Sized(80f)
            .At(0f, 1f, 18f, -26f);
        var revs = Kit.ProgressBar(plate, 0f, name: "Revs");
        revs.Transform.Parent!.GetComponent<Image>()!.Sized(374f, 18f).At(0.5f, 0f, 0f, 62f);
        TextLabel[] aids = [.. new[] { "ABS", "TCS",
            "ESP" }.Select((name, i) => Kit.Text(plate, name, Sizes.Caption, name, isBold: true).At(0f, 0f, 28f + i * 74f, 20f))];
        var lap = Kit.Text(canvas, "0:00.0", Sizes.Heading, "Lap", isBold: true, alignment: TextAlignment.Middle).Sized(700f)
            .At(0.5f, 1f, 0f, -Sizes.Edge);
        lap.HasEvenDigits = true;
        Kit.Caption(canvas, "arrows or WASD, space: handbrake, shift: nitrous, R: reset, 1 to 9: another car", "Keys")
            .At(0f, 0f, Sizes.Edge, Sizes.Edge);
        plate.SceneObject.AddComponent<DriveReadout>(r =>
        {
            r.Driver = driver;
            r.Clock = clock;
            r.Speed = speed;
            r.Gear = gear;
            r.Lap = lap;
            r.Revs = revs;
            r.Aids = aids;
        });
    }

    protected override void OnLateFrame()
    {
        var car = Driver.Car;
        var stats = car.Stats;
        Speed.Text = Numbers[Math.Clamp((int)stats.currentSpeed, 0, Numbers.Length - 1)];
        Gear.Text = car.CurrentGearToString;
        Revs.FillAmount = stats.engineRPM / MathF.Max(car.Behaviour.Engine?.MaximumRPM ?? 0f, 1f);
        ShowAid(0, stats.isABSActive);
        ShowAid(1, stats.isTCSActive);
        ShowAid(2, stats.isESPActive);

        var tenths = (int)(Clock.Current * 10f);
        if (tenths == shownTenths) return;
        shownTenths = tenths;
        Lap.Text = Clock.Last > 0f ? $"{TimeText(Clock.Current)}   last {TimeText(Clock.Last)}   best {TimeText(Clock.Best)}"
            : TimeText(Clock.Current);
    }

    void ShowAid(int aid, bool isActive)
    {
        aidLeft[aid] = isActive ? AidSeconds : aidLeft[aid] - Time.Delta;
        Aids[aid].Color = aidLeft[aid] > 0f ? Palette.Gold : Palette.Muted with { A = 0.35f };
    }

    static string TimeText(float seconds) => $"{(int)seconds / 60}:{seconds % 60f:00.0}";
}
