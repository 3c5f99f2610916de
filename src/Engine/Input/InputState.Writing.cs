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

    /// <summary>
    /// A finger on the glass, by the device's number for it; pixels from the lower left. The first one stands for the mouse, too:
    /// whatever a mouse can do, a finger can.
    /// </summary>
    public void SetFinger(int number, Vector2 position, bool isDown)
    {
        var finger = fingers.Find(f => f.Number == number && f.IsDown);
        if (finger is null)
        {
            if (!isDown)
                return;
            var isFirst = !fingers.Exists(static f => f.IsDown);
            fingers.Add(finger = new(number, ++lastTouch, isFirst) { Place = position, Next = position });
        }
        (finger.Next, finger.IsDown) = (position, isDown);
        if (!finger.IsFirst)
            return;
        MovePointer(position);
        Set(MouseButton.Left, isDown);
    }

    /// <summary>A finger lies on the glass, or has left it since the last frame.</summary>
    public bool IsTouched => fingers.Count > 0;

    public Gamepad Connect(string name)
    {
        var gamepad = new Gamepad(name);
        gamepads.Add(gamepad);
        GamepadConnected?.Invoke(gamepad);
        return gamepad;
    }

    public void Disconnect(Gamepad gamepad)
    {
        if (!gamepads.Remove(gamepad))
            return;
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
        foreach (var gamepad in gamepads)
            gamepad.ReleaseAll();
        foreach (var finger in fingers)
            finger.IsDown = false;
    }

    internal void BeginFrame()
    {
        keys.BeginFrame();
        mouseButtons.BeginFrame();
        foreach (var gamepad in gamepads)
        {
            gamepad.BeginFrame();
            if (gamepad.WasPressed)
                GamepadInHand = gamepad;
        }
        PointerDelta = nextPointer - PointerPosition;
        PointerPosition = nextPointer;
        (Wheel, nextWheel) = (nextWheel, 0f);
        (TypedText, nextText) = (nextText, "");
        touches.Clear();
        ReadFingers();
        if (touches.Count == 0)
            ReadMouseAsTouch();
    }

    /// <summary>One that came and went between two frames is seen in two.</summary>
    void ReadFingers()
    {
        for (var i = 0; i < fingers.Count; i++)
        {
            var finger = fingers[i];
            var phase =
                !finger.IsSeen ? TouchPhase.Began
                : !finger.IsDown ? TouchPhase.Ended
                : finger.Next == finger.Place ? TouchPhase.Stationary
                : TouchPhase.Moved;
            touches.Add(new(finger.Touch, finger.Next, finger.Next - finger.Place, phase) { StandsForMouse = finger.IsFirst });
            (finger.Place, finger.IsSeen) = (finger.Next, true);
            if (phase == TouchPhase.Ended)
                fingers.RemoveAt(i--);
        }
    }

    void ReadMouseAsTouch()
    {
        var button = this[MouseButton.Left];
        if (!MouseStandsForTouch || !(button.IsHeld || button.WentDown || button.WentUp))
            return;
        var phase =
            button.WentDown ? TouchPhase.Began
            : button.WentUp ? TouchPhase.Ended
            : PointerDelta == Vector2.Zero ? TouchPhase.Stationary
            : TouchPhase.Moved;
        // A finger comes from nowhere: it hasn't moved yet.
        touches.Add(new(0, PointerPosition, phase == TouchPhase.Began ? Vector2.Zero : PointerDelta, phase) { StandsForMouse = true });
    }

    sealed class Finger(int number, int touch, bool isFirst)
    {
        public readonly int Number = number,
            Touch = touch;
        public readonly bool IsFirst = isFirst;
        public Vector2 Place,
            Next;
        public bool IsDown,
            IsSeen;
    }
}
