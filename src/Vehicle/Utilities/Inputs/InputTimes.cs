namespace Utilities.Inputs.Components;

/// <summary>Seconds; see <see cref="InputsManagerData"/>.</summary>
public readonly record struct InputTimes(float Interpolation, float HoldTrigger, float HoldWait, float DoublePressTimeout, float Delta);
