namespace Utilities.Inputs.Components;

/// <summary>State of a control in the current frame.</summary>
public struct ControlFlags
{
    public bool Press;
    public bool Down;
    public bool Up;

    /// <summary>Pulses repeatedly while the control stays held.</summary>
    public bool Held;

    public bool DoublePress;

    public static ControlFlags operator |(ControlFlags a, ControlFlags b) =>
        new()
        {
            Press = a.Press || b.Press,
            Down = a.Down || b.Down,
            Up = a.Up || b.Up,
            Held = a.Held || b.Held,
            DoublePress = a.DoublePress || b.DoublePress,
        };
}

/// <summary>One key or gamepad control of an input, with its timers.</summary>
public struct BindingAccess
{
    /// <summary>From 0 to 1.</summary>
    public float Value;

    public ControlFlags Flags;
    float holdTimer;
    float doublePressTimer;
    bool isDoublePressInitiated;

    public void Read(in Control control)
    {
        Value = control.Value;
        Flags.Press = control.IsHeld;
        Flags.Down = control.WentDown;
        Flags.Up = control.WentUp;
    }

    public void Evaluate(in InputTimes times)
    {
        Flags.Held = false;
        if (!Flags.Press)
            holdTimer = times.HoldTrigger;
        else if ((holdTimer -= times.Delta) <= 0f)
        {
            Flags.Held = true;
            holdTimer = times.HoldWait;
        }

        Flags.DoublePress = Flags.Up && isDoublePressInitiated;
        if (Flags.Up)
            doublePressTimer = times.DoublePressTimeout;
        else if (doublePressTimer > 0f)
            doublePressTimer -= times.Delta;
        if (doublePressTimer <= 0f)
            isDoublePressInitiated = false;
        else if (Flags.Up)
            isDoublePressInitiated = true;
    }
}
