namespace ZarnEngine;

/// <summary>What lies below its object shows only within its rectangle.</summary>
public sealed class Mask : Component
{
    protected internal override void OnEnabled() => Canvas.Of(Transform)?.MarkChanged();

    protected internal override void OnDisabled() => Canvas.Of(Transform)?.MarkChanged();
}
