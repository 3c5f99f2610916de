namespace Utilities.Inputs.Components;

/// <summary>What a control says this frame.</summary>
public struct ControlFlags
{
    public bool Press,
        Down,
        Up;

    /// <summary>A pulse, again and again while it stays held.</summary>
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

/// <summary>One key or gamepad control of an input and its timers.</summary>
public struct BindingAccess
{
    /// <summary>0..1.</summary>
    public float Value;
    public ControlFlags Flags;
    float holdTimer,
        doublePressTimer;
    bool isDoublePressInitiated;

    public void Read(in Control control)
    {
        Value = control.Value;
        (Flags.Press, Flags.Down, Flags.Up) = (control.IsHeld, control.WentDown, control.WentUp);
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
