namespace ZarnWorld;

/// <summary>Applies a place's time of day and haze as soon as its sun is switched on.</summary>
public sealed class PlaceTimeOfDay : Component
{
    [Authored]
    public TimeOfDay Hour = null!;
    public Haze? Haze;

    protected override void OnEnabled()
    {
        if (GetComponent<Light>() is not { } sun)
            return;
        Hour.Apply(sun);
        Haze?.Apply();
    }
}
