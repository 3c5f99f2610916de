namespace ZarnEngine;

/// <summary>A connected gamepad. The window or a script writes it, the game reads it.</summary>
[Runtime]
public sealed class Gamepad(string name)
{
    readonly ControlSet controls = new(Enum.GetValues<GamepadControl>().Length);

    public string Name { get; } = name;
    public bool IsConnected { get; internal set; } = true;
    public Control this[GamepadControl control] => controls[(int)control];

    /// <summary>0..1; counts from the next frame on.</summary>
    public void Set(GamepadControl control, float value) => controls.Set((int)control, Math.Clamp(value, 0f, 1f));

    /// <summary>A stick's axis of -1..1 moves one of its two sides.</summary>
    public void SetAxis(GamepadControl negative, GamepadControl positive, float value)
    {
        Set(negative, -value);
        Set(positive, value);
    }

    /// <summary>Old sticks don't come to rest in their middle.</summary>
    const float DeadZone = 0.12f;

    /// <summary>As the device tells it: near its middle the stick is at rest, and from there on it begins at 0.</summary>
    public void MoveStick(GamepadControl negative, GamepadControl positive, float raw) =>
        SetAxis(negative, positive, MathF.CopySign(MathF.Max(MathF.Abs(raw) - DeadZone, 0f) / (1f - DeadZone), raw));

    /// <summary>Strength of the low and the high motor, 0..1. The window passes it on to the device.</summary>
    public float LowMotor { get; private set; }
    public float HighMotor { get; private set; }

    public void SetVibration(float low, float high) => (LowMotor, HighMotor) = (Math.Clamp(low, 0f, 1f), Math.Clamp(high, 0f, 1f));

    internal bool IsInUse => controls.IsAnyInUse;
    internal bool WasPressed => controls.AnyWentDown;

    internal void ReleaseAll() => controls.ReleaseAll();

    internal void BeginFrame() => controls.BeginFrame();
}
