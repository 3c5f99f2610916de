namespace ZarnEngine;

/// <summary>A connected gamepad. The window or a script writes it, the game reads it.</summary>
public sealed class Gamepad(string name)
{
    readonly Control[] controls = new Control[Enum.GetValues<GamepadControl>().Length];

    public string Name { get; } = name;
    public bool IsConnected { get; set; } = true;
    public Control this[GamepadControl control] => controls[(int)control];

    /// <summary>Strength of the low and the high motor, 0..1.</summary>
    public float LowMotor { get; private set; }
    public float HighMotor { get; private set; }
    public void SetVibration(float low, float high) => (LowMotor, HighMotor) = (Math.Clamp(low, 0f, 1f), Math.Clamp(high, 0f, 1f));
}
