namespace Utilities.Inputs.Components;

/// <summary>Read-only copy of an input's settings, used to compute its value each frame.</summary>
public readonly struct InputAccess
{
    public readonly InputType type;
    public readonly InputAxisAccess main;
    public readonly InputAxisAccess alt;
    public readonly InputInterpolation interpolation;

    /// <summary>Value at the negative end, after any inversion.</summary>
    public readonly float low;

    /// <summary>Value at the positive end, after any inversion.</summary>
    public readonly float high;

    public InputAccess(Input input)
    {
        input.Start();
        type = input.Type;
        main = new(input.Main);
        alt = new(input.Alt);
        interpolation = input.Interpolation;
        low = input.ValueInterval.X;
        high = input.ValueInterval.Y;
        if (input.Invert)
            (low, high) = (high, low);
    }
}

public readonly struct InputAxisAccess(InputAxis axis)
{
    public readonly InputAxisStrongSide strongSide = axis.StrongSide;
    public readonly InputAxisStrongSide gamepadStrongSide = axis.GamepadStrongSide;
    public readonly Key positive = axis.Positive;
    public readonly Key negative = axis.Negative;
    public readonly GamepadBinding gamepadPositive = axis.GamepadPositive;
    public readonly GamepadBinding gamepadNegative = axis.GamepadNegative;
}
