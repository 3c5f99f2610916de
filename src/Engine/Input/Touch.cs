using System.Numerics;

namespace ZarnEngine;

public enum TouchPhase
{
    Began,
    Moved,
    Stationary,
    Ended,
}

/// <summary>
/// A touch on the screen. Its position is in pixels from the lower left. Each touch gets a new finger number; the mouse always has 0.
/// </summary>
public readonly record struct Touch(int Finger, Vector2 Position, Vector2 Delta, TouchPhase Phase)
{
    /// <summary>Whether the mouse pointer already reports the same input as this touch. The interface then ignores the touch.</summary>
    internal bool StandsForMouse { get; init; }

    /// <summary>Whether the touch ends without the player lifting the finger. See <see cref="Control.IsCanceled"/>.</summary>
    internal bool IsCanceled { get; init; }
}
