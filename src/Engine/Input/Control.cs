namespace ZarnEngine;

/// <summary>State of a key, button or stick direction in the current frame.</summary>
public struct Control
{
    /// <summary>From 0 to 1. A key is either 0 or 1.</summary>
    public float Value;

    public bool IsHeld;
    public bool WentDown;
    public bool WentUp;

    /// <summary>
    /// Whether the player didn't release the control, but left the window. A press on the interface then doesn't become a click.
    /// </summary>
    public bool IsCanceled;

    /// <summary>
    /// Whether the control was down at any time since the last frame. A slow frame may cover a whole press, or even a key combination.
    /// </summary>
    public readonly bool IsInUse => IsHeld || WentUp;
}
