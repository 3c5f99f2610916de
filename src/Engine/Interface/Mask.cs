namespace ZarnEngine;

/// <summary>Clips all descendants of its object to the object's rectangle.</summary>
public sealed class Mask : Component
{
    protected internal override void OnEnabled() => Canvas.Of(Transform)?.MarkChanged();

    protected internal override void OnDisabled() => Canvas.Of(Transform)?.MarkChanged();
}
