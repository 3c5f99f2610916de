using System.Numerics;

namespace ZarnEngine;

/// <summary>All devices as this frame sees them. The window or a script feeds it before each frame.</summary>
public sealed class InputState
{
    readonly Control[] keys = new Control[Enum.GetValues<Key>().Length];
    readonly Control[] mouseButtons = new Control[3];

    public Control this[Key key] => keys[(int)key];
    public Control this[MouseButton button] => mouseButtons[(int)button];
    /// <summary>Pixels from the lower left.</summary>
    public Vector2 PointerPosition { get; private set; }
    public Vector2 PointerDelta { get; private set; }
    public float Wheel { get; private set; }
    /// <summary>What was typed since the last frame.</summary>
    public string TypedText { get; private set; } = "";
    public IReadOnlyList<Gamepad> Gamepads { get; } = new List<Gamepad>();
    public IReadOnlyList<Touch> Touches { get; } = new List<Touch>();
}
