namespace Utilities.Inputs.Components;

/// <summary>State of an input on one device: the keyboard, or one gamepad.</summary>
public struct InputSourceAccess(InputSource source)
{
    public readonly InputSource source = source;
    public BindingAccess positiveMain;
    public BindingAccess negativeMain;
    public BindingAccess positiveAlt;
    public BindingAccess negativeAlt;
    public float mainValue;
    public float altValue;

    /// <summary>The main value, or the alternative one while the main value is 0.</summary>
    public float value;

    public readonly ControlFlags Positive => positiveMain.Flags | positiveAlt.Flags;
    public readonly ControlFlags Negative => negativeMain.Flags | negativeAlt.Flags;
    public readonly ControlFlags Flags => Positive | Negative;

    public void UpdateControls(in InputAccess input)
    {
        positiveMain.Read(InputUtilities.KeyToKeyControl(input.main.positive));
        negativeMain.Read(InputUtilities.KeyToKeyControl(input.main.negative));
        positiveAlt.Read(InputUtilities.KeyToKeyControl(input.alt.positive));
        negativeAlt.Read(InputUtilities.KeyToKeyControl(input.alt.negative));
    }

    public void UpdateControls(in InputAccess input, Gamepad gamepad)
    {
        positiveMain.Read(InputUtilities.GamepadBindingToButtonControl(gamepad, input.main.gamepadPositive));
        negativeMain.Read(InputUtilities.GamepadBindingToButtonControl(gamepad, input.main.gamepadNegative));
        positiveAlt.Read(InputUtilities.GamepadBindingToButtonControl(gamepad, input.alt.gamepadPositive));
        negativeAlt.Read(InputUtilities.GamepadBindingToButtonControl(gamepad, input.alt.gamepadNegative));
    }

    /// <summary>Computes the value and the flags from the state that <c>UpdateControls</c> has read.</summary>
    public void Evaluate(in InputAccess input, in InputTimes times)
    {
        var isGamepad = source == InputSource.Gamepad;
        mainValue = Move(
            mainValue,
            Target(
                positiveMain.Value,
                negativeMain.Value,
                isGamepad ? input.main.gamepadStrongSide : input.main.strongSide,
                mainValue,
                input
            ),
            input,
            times
        );
        altValue = Move(
            altValue,
            Target(positiveAlt.Value, negativeAlt.Value, isGamepad ? input.alt.gamepadStrongSide : input.alt.strongSide, altValue, input),
            input,
            times
        );
        value = mainValue != 0f ? mainValue : altValue;

        positiveMain.Evaluate(times);
        negativeMain.Evaluate(times);
        positiveAlt.Evaluate(times);
        negativeAlt.Evaluate(times);
    }

    static float Target(float positive, float negative, InputAxisStrongSide strongSide, float previous, in InputAccess input)
    {
        if (strongSide == InputAxisStrongSide.Positive || strongSide == InputAxisStrongSide.FirstPressing && previous > 0f)
            positive *= 2f;
        else if (strongSide == InputAxisStrongSide.Negative || strongSide == InputAxisStrongSide.FirstPressing && previous < 0f)
            negative *= 2f;
        var factor = Utility.Limit(positive - negative, -1f, 1f);
        if (input.type == InputType.Axis)
            factor = (factor + 1f) * 0.5f;
        return Utility.LerpUnclamped(input.low, input.high, factor);
    }

    static float Move(float value, float target, in InputAccess input, in InputTimes times)
    {
        if (input.interpolation == InputInterpolation.Instant || times.Interpolation <= 0f)
            return target;
        if (input.interpolation == InputInterpolation.Jump && value * target < 0f)
            return 0f;
        return Utility.MoveTowards(value, target, times.Delta / times.Interpolation);
    }
}
