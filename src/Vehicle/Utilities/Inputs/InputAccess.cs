namespace Utilities.Inputs.Components;

/// <summary>An input's settings as plain values, for the evaluation.</summary>
public readonly struct InputAccess
{
    public readonly InputType type;
    public readonly InputAxisAccess main,
        alt;
    public readonly InputInterpolation interpolation;

    /// <summary>The value at the negative and at the positive end, inversion included.</summary>
    public readonly float low,
        high;

    public InputAccess(Input input)
    {
        input.Start();
        type = input.Type;
        main = new(input.Main);
        alt = new(input.Alt);
        interpolation = input.Interpolation;
        (low, high) = (input.ValueInterval.X, input.ValueInterval.Y);
        if (input.Invert)
            (low, high) = (high, low);
    }
}

public readonly struct InputAxisAccess(InputAxis axis)
{
    public readonly InputAxisStrongSide strongSide = axis.StrongSide,
        gamepadStrongSide = axis.GamepadStrongSide;
    public readonly Key positive = axis.Positive,
        negative = axis.Negative;
    public readonly GamepadBinding gamepadPositive = axis.GamepadPositive,
        gamepadNegative = axis.GamepadNegative;
}
