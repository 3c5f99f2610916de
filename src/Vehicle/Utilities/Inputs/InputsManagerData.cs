namespace Utilities.Inputs;

/// <summary>All named inputs and how they are read; stored as one asset. Times in seconds.</summary>
public sealed class InputsManagerData
{
    public Input[] Inputs { get; set; } = [];

    /// <summary>The device that counts when both say something.</summary>
    public InputSource InputSourcePriority { get; set; }

    /// <summary>How long a smooth value takes from 0 to 1, seconds.</summary>
    public float InterpolationTime { get; set; } = 0.25f;

    /// <summary>Until a held control pulses for the first time, and from then on.</summary>
    public float HoldTriggerTime { get; set; } = 0.3f;
    public float HoldWaitTime { get; set; } = 0.1f;

    /// <summary>Longest time between the two releases of a double press.</summary>
    public float DoublePressTimeout { get; set; } = 0.2f;
    public float GamepadThreshold { get; set; } = 0.5f;

    /// <summary>The gamepad that shares with the keyboard.</summary>
    public sbyte DefaultGamepadIndex { get; set; } = sbyte.MaxValue;
}
