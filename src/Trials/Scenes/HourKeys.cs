namespace ZarnTrials;

/// <summary>Keys 1 to 4 switch to morning, noon, evening or night.</summary>
sealed class HourKeys : Component
{
    [Authored]
    public Light Sun = null!;
    public Haze? Haze;
    public IReadOnlyList<TimeOfDay> Hours = TimeOfDay.All;

    protected override void OnFrame()
    {
        for (var i = 0; i < Hours.Count; i++)
        {
            if (!Game.Current.Input[Key.Digit1 + i].WentDown)
                continue;
            Hours[i].Apply(Sun);
            Haze?.Apply();
        }
    }
}
