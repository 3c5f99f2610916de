namespace Utilities.Inputs;

// The numbers are stored: never change them.

/// <summary>An axis rests in the middle of its range, a button at its low end.</summary>
public enum InputType
{
    Axis = 0,
    Button = 1,
}

/// <summary>The side that wins while both are held.</summary>
public enum InputAxisStrongSide
{
    None = 0,
    Positive = 1,
    Negative = 2,
    FirstPressing = 3,
}

/// <summary>
/// How a value moves to its target. Jump is smooth, too, but first resets the value to 0 when the opposite side is pressed.
/// </summary>
public enum InputInterpolation
{
    Smooth = 0,
    Jump = 1,
    Instant = 2,
}

public enum InputSource
{
    Keyboard = 0,
    Gamepad = 1,
}
