namespace Utilities.Inputs;

/// <summary>All named inputs and how they are read, stored as one asset. Times are in seconds.</summary>
public sealed class InputsManagerData
{
    public Input[] Inputs { get; set; } = [];

    /// <summary>Device that wins when the keyboard and a gamepad both give a value.</summary>
    public InputSource InputSourcePriority { get; set; }

    /// <summary>Time that a smoothed value takes to go from 0 to 1.</summary>
    public float InterpolationTime { get; set; } = 0.25f;

    /// <summary>Time until a held control pulses for the first time.</summary>
    public float HoldTriggerTime { get; set; } = 0.3f;

    /// <summary>Time between two pulses of a held control, after the first one.</summary>
    public float HoldWaitTime { get; set; } = 0.1f;

    /// <summary>Maximum time between the two releases of a double press.</summary>
    public float DoublePressTimeout { get; set; } = 0.2f;

    public float GamepadThreshold { get; set; } = 0.5f;

    /// <summary>The gamepad that is combined with the keyboard.</summary>
    public sbyte DefaultGamepadIndex { get; set; } = sbyte.MaxValue;
}
