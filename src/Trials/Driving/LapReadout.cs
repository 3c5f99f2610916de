namespace ZarnTrials;

/// <summary>Shows the current lap time, the last one and the best one.</summary>
public sealed class LapReadout : Component
{
    [Authored]
    public LapClock Clock = null!;

    [Authored]
    public TextLabel Current = null!;

    [Authored]
    public TextLabel Former = null!;

    [Runtime]
    int shownTenths = -1;

    protected override void OnLateFrame()
    {
        var tenths = (int)(Clock.Current * 10f);
        if (tenths == shownTenths)
            return;
        shownTenths = tenths;
        Current.Text = TimeText(Clock.Current);
        if (Clock.Last > 0f)
            Former.Say("last {0}, best {1}", TimeText(Clock.Last), TimeText(Clock.Best));
    }

    static string TimeText(float seconds) => $"{(int)seconds / 60}:{seconds % 60f:00.0}";

    public static void Add(Component canvas, LapClock clock)
    {
        var current = Kit.Text(canvas, "0:00.0", 56f, "Lap time", isBold: true, alignment: TextAlignment.Middle)
            .Sized(400f, 70f)
            .At(0.5f, 1f, 0f, -24f);
        current.HasEvenDigits = true;
        var former = Kit.Text(canvas, " ", Sizes.Caption, "Former laps", alignment: TextAlignment.Middle)
            .Sized(600f, 32f)
            .At(0.5f, 1f, 0f, -92f);
        current.SceneObject.AddComponent<LapReadout>(r => (r.Clock, r.Current, r.Former) = (clock, current, former));
    }
}
