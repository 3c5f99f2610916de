namespace ZarnEngine;

/// <summary>A state machine for animating one kind of body. All characters with such a body share it.</summary>
public sealed class AnimatorController(params AnimatorLayer[] layers) : DataAsset
{
    /// <summary>Later layers override earlier ones.</summary>
    public AnimatorLayer[] Layers { get; } = layers;

    /// <summary>Initial values of the parameters that don't start at 0.</summary>
    public (string Name, float Value)[] Defaults { get; init; } = [];
}
