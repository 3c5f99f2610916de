namespace ZarnEngine;

/// <summary>All that a kind of body can do, shared by everybody who has one.</summary>
public sealed class AnimatorController(params AnimatorLayer[] layers) : DataAsset
{
    /// <summary>Later ones cover earlier ones.</summary>
    public AnimatorLayer[] Layers { get; } = layers;
}
