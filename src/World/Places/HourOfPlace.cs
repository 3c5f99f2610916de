namespace ZarnWorld;

/// <summary>Gives a place its hour as soon as its sun is switched on.</summary>
public sealed class HourOfPlace : Component
{
    [Authored] public TimeOfDay Hour = null!;

    protected override void OnEnabled()
    {
        if (GetComponent<Light>() is { } sun) Hour.Apply(sun);
    }
}
