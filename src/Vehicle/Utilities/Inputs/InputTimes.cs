namespace Utilities.Inputs.Components;

/// <summary>Times in seconds; see <see cref="InputsManagerData"/>.</summary>
public readonly record struct InputTimes(float Interpolation, float HoldTrigger, float HoldWait, float DoublePressTimeout, float Delta);
