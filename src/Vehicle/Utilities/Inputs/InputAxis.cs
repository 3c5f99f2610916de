namespace Utilities.Inputs;

/// <summary>Keys and gamepad controls bound to the two sides of an input.</summary>
public sealed class InputAxis
{
    public InputAxisStrongSide StrongSide { get; set; }
    public Key Positive { get; set; }
    public Key Negative { get; set; }
    public InputAxisStrongSide GamepadStrongSide { get; set; }
    public GamepadBinding GamepadPositive { get; set; }
    public GamepadBinding GamepadNegative { get; set; }
}
