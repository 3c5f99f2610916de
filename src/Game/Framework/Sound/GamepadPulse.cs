namespace ZarnStudios;

/// <summary>A short, strong vibration of the gamepad. Does nothing while the player uses another device.</summary>
public sealed class GamepadPulse : HapticPlayer
{
    public override void Start()
    {
        var input = Game.Current.Input;
        if (input.PrefersGamepad)
            input.GamepadInHand?.Pulse(1f);
    }

    /// <summary>The pulse is too short to be stopped.</summary>
    public override void Stop() { }

    public override void Pause() { }
}
