using System.Numerics;

namespace ZarnEngine;

/// <remarks>
/// The window or a script calls these before a frame, as often as it likes; the game sees the outcome from the
/// start of that frame on.
/// </remarks>
public sealed partial class InputState
{
    Vector2 nextPointer;
    float nextWheel;
    string nextText = "";

    public void Set(Key key, bool isDown) => keys.Set((int)key, isDown ? 1f : 0f);
    public void Set(MouseButton button, bool isDown) => mouseButtons.Set((int)button, isDown ? 1f : 0f);
    /// <summary>Pixels from the lower left.</summary>
    public void MovePointer(Vector2 position) => nextPointer = position;
    public void TurnWheel(float notches) => nextWheel += notches;
    public void Type(string text) => nextText += text;

    public Gamepad Connect(string name)
    {
        var gamepad = new Gamepad(name);
        gamepads.Add(gamepad);
        GamepadConnected?.Invoke(gamepad);
        return gamepad;
    }

    public void Disconnect(Gamepad gamepad)
    {
        if (!gamepads.Remove(gamepad)) return;
        gamepad.IsConnected = false;
        // Whoever still holds it sees its controls let go, not stuck.
        gamepad.ReleaseAll();
        gamepad.BeginFrame();
        GamepadDisconnected?.Invoke(gamepad);
    }

    /// <summary>Lets everything go: the window lost the keyboard and won't hear of it.</summary>
    public void ReleaseAll()
    {
        keys.ReleaseAll();
        mouseButtons.ReleaseAll();
        foreach (var gamepad in gamepads) gamepad.ReleaseAll();
    }

    internal void BeginFrame()
    {
        keys.BeginFrame();
        mouseButtons.BeginFrame();
        foreach (var gamepad in gamepads)
        {
            gamepad.BeginFrame();
            if (gamepad.WasPressed) GamepadInHand = gamepad;
        }
        PointerDelta = nextPointer - PointerPosition;
        PointerPosition = nextPointer;
        (Wheel, nextWheel) = (nextWheel, 0f);
        (TypedText, nextText) = (nextText, "");
        ReadMouseAsTouch();
    }

    void ReadMouseAsTouch()
    {
        touches.Clear();
        var button = this[MouseButton.Left];
        if (!MouseStandsForTouch || !(button.IsHeld || button.WentDown || button.WentUp)) return;
        var phase = button.WentDown ? TouchPhase.Began : button.WentUp ? TouchPhase.Ended : PointerDelta == Vector2.Zero
            ? TouchPhase.Stationary : TouchPhase.Moved;
        // A finger comes from nowhere: it hasn't moved yet.
        touches.Add(new(0, PointerPosition, phase == TouchPhase.Began ? Vector2.Zero : PointerDelta, phase));
    }
}
