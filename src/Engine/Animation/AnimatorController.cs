namespace ZarnEngine;

/// <summary>All that a kind of body can do, shared by everybody who has one.</summary>
public sealed class AnimatorController(params AnimatorLayer[] layers) : DataAsset
{
    /// <summary>Later ones cover earlier ones.</summary>
    public AnimatorLayer[] Layers { get; } = layers;

    /// <summary>What parameters are until somebody sets them, where that isn't 0.</summary>
    public (string Name, float Value)[] Defaults { get; init; } = [];
}
