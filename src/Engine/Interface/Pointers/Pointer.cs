using System.Numerics;

namespace ZarnEngine;

/// <summary>The mouse, or a finger that a script plays. Positions are pixels from the window's lower left.</summary>
public sealed class Pointer
{
    public Vector2 Position { get; internal set; }
    public Vector2 Delta { get; internal set; }
    public Vector2 PressPosition { get; internal set; }

    /// <summary>The highest graphic's object that it is over.</summary>
    public SceneObject? Under { get; internal set; }
    public bool IsDragging { get; internal set; }

    /// <summary>What took the press, and what a drag from there moves.</summary>
    internal SceneObject? Pressed,
        Dragged,
        Hovered;
    internal float PressTime;

    /// <summary>It left, dragged something else or was held for long: the release is no click.</summary>
    internal bool IsClickOff,
        IsHeldTold;
}
