namespace ZarnCharacter;

/// <summary>A flashlight that shines while it is used.</summary>
[CallOrder(30)]
public sealed class Flashlight : Tool
{
    [Runtime]
    bool isOn;

    [Runtime]
    Light? lamp;

    public bool IsTurnedOn => isOn || lamp is { IsDestroyed: false, Enabled: true };

    public override void ContinuousUse(CharacterMotor motor, bool isAlternate) => isOn = true;

    /// <summary>Runs after the motor, which requests the light in each frame in which it should be on.</summary>
    protected override void OnLateFrame()
    {
        if (!lamp)
            lamp = GetComponentInChildren<Light>(includeInactive: true);
        if (lamp)
            lamp.Enabled = isOn;
        isOn = false;
    }
}
