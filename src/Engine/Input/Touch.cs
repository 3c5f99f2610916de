using System.Numerics;

namespace ZarnEngine;

public enum TouchPhase
{
    Began,
    Moved,
    Stationary,
    Ended,
}

/// <summary>A finger on the screen, in pixels from the lower left. Each touch gets a new finger number.</summary>
public readonly record struct Touch(int Finger, Vector2 Position, Vector2 Delta, TouchPhase Phase)
{
    /// <summary>Whether the mouse pointer and its left button report the same input.</summary>
    internal bool StandsForMouse { get; init; }
}
