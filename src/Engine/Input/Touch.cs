using System.Numerics;

namespace ZarnEngine;

public enum TouchPhase
{
    Began,
    Moved,
    Stationary,
    Ended,
}

/// <summary>A finger on the screen, numbered anew each time it comes down; pixels from the lower left.</summary>
public readonly record struct Touch(int Finger, Vector2 Position, Vector2 Delta, TouchPhase Phase)
{
    /// <summary>The mouse's pointer and left button say the same.</summary>
    internal bool StandsForMouse { get; init; }
}
