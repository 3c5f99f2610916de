namespace ZarnEngine;

/// <summary>Clips everything below its object to its rectangle.</summary>
public sealed class Mask : Component
{
    protected internal override void OnEnabled() => Canvas.Of(Transform)?.MarkChanged();

    protected internal override void OnDisabled() => Canvas.Of(Transform)?.MarkChanged();
}
