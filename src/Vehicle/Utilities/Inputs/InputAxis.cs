namespace Utilities.Inputs;

/// <summary>What moves an input to either side.</summary>
public sealed class InputAxis
{
    public InputAxisStrongSide StrongSide { get; set; }
    public Key Positive { get; set; }
    public Key Negative { get; set; }
    public InputAxisStrongSide GamepadStrongSide { get; set; }
    public GamepadBinding GamepadPositive { get; set; }
    public GamepadBinding GamepadNegative { get; set; }
}
