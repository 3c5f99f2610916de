using System.Numerics;

namespace ZarnEngine;

/// <summary>All devices as this frame sees them.</summary>
public sealed partial class InputState
{
    readonly ControlSet keys = new(Enum.GetValues<Key>().Length);
    readonly ControlSet mouseButtons = new(Enum.GetValues<MouseButton>().Length);
    readonly List<Gamepad> gamepads = [];
    readonly List<Touch> touches = [];
    readonly List<Finger> fingers = [];
    int lastTouch;

    public Control this[Key key] => keys[(int)key];
    public Control this[MouseButton button] => mouseButtons[(int)button];

    /// <summary>Pixels from the lower left.</summary>
    public Vector2 PointerPosition { get; private set; }
    public Vector2 PointerDelta { get; private set; }

    /// <summary>
    /// The pointer is hidden and can't leave the window: only its movement counts, and the interface hears nothing of it.
    /// </summary>
    public bool HoldsPointer { get; set; }

    /// <summary>Notches since the last frame, positive away from the hand.</summary>
    public float Wheel { get; private set; }

    /// <summary>What was typed since the last frame.</summary>
    public string TypedText { get; private set; } = "";

    /// <summary>Somebody's hands are on a device.</summary>
    public bool IsInUse =>
        PointerDelta != Vector2.Zero
        || touches.Count > 0
        || Wheel != 0f
        || keys.IsAnyInUse
        || mouseButtons.IsAnyInUse
        || gamepads.Exists(static gamepad => gamepad.IsInUse);

    /// <summary>Those connected now, in the order of their coming.</summary>
    public IReadOnlyList<Gamepad> Gamepads => gamepads;

    /// <summary>The one on which something was pressed last.</summary>
    public Gamepad? GamepadInHand { get; private set; }
    public IReadOnlyList<Touch> Touches => touches;

    /// <summary>The held left button reads as one finger, too: for controls made for a touch screen.</summary>
    public bool MouseStandsForTouch { get; set; }

    public event Action<Gamepad>? GamepadConnected;
    public event Action<Gamepad>? GamepadDisconnected;
}
