using System.Numerics;

namespace ZarnCharacter;

/// <remarks>F, T, and M aren't used here: they are for getting into cars, the chat, and the map.</remarks>
public sealed partial class ThirdPersonInput
{
    /// <summary>Degrees turned by moving the mouse across the height of the window.</summary>
    public float MouseDegrees = 80f;

    /// <summary>Turning speed of a fully tilted stick, in degrees per second.</summary>
    public float StickDegrees = 190f;

    /// <summary>Factor of the turning speed while aiming.</summary>
    public float AimingShare = 0.6f;

    public bool InvertsLook;

    /// <summary>Exponent of the stick's response: above 1, it is more precise near the center.</summary>
    const float StickCurve = 1.7f;

    Hands ReadHands()
    {
        var input = Game.Current.Input;
        var hands = Hands.None;
        ReadKeyboard(input, ref hands);
        ReadMouse(input, ref hands);
        if (input.GamepadInHand is { IsConnected: true } gamepad)
            ReadGamepad(gamepad, ref hands);
        if (InvertsLook)
            hands.Look.Y = -hands.Look.Y;
        if (hands.Aims)
            hands.Look *= AimingShare;
        return hands;
    }

    static void ReadKeyboard(InputState input, ref Hands hands)
    {
        hands.Move = new(Held(Key.D, Key.RightArrow) - Held(Key.A, Key.LeftArrow), Held(Key.W, Key.UpArrow) - Held(Key.S, Key.DownArrow));
        hands.Sprints = input[Key.LeftShift].IsHeld;
        hands.TogglesCrouch = input[Key.LeftCtrl].WentDown;
        hands.Jumps = input[Key.Space].WentDown;
        hands.TogglesCover = input[Key.Q].WentDown;
        hands.Reloads = input[Key.R].WentDown;
        hands.ThrowsGrenade = input[Key.G].IsHeld;
        hands.Strikes = input[Key.V].WentDown;
        hands.Holsters = input[Key.H].WentDown;
        hands.FreesPointer = input[Key.LeftAlt].IsHeld;
        for (var i = 0; i < 9; i++)
            if (input[Key.Digit1 + i].WentDown)
                hands.Weapon = i;

        float Held(Key one, Key other) => input[one].IsHeld || input[other].IsHeld ? 1f : 0f;
    }

    void ReadMouse(InputState input, ref Hands hands)
    {
        // The first touch also acts as the mouse, but it mustn't fire.
        if (hands.FreesPointer || input.IsTouched)
            return;
        hands.Aims = input[MouseButton.Right].IsHeld;
        hands.Fires = input[MouseButton.Left].IsHeld || input[MouseButton.Left].WentDown;
        hands.NextWeapon = -Math.Sign(input.Wheel);
        hands.Look = new Vector2(input.PointerDelta.X, -input.PointerDelta.Y) * (MouseDegrees / Screen.Height);
    }

    void ReadGamepad(Gamepad gamepad, ref Hands hands)
    {
        var move = Stick(
            GamepadControl.LeftStickLeft,
            GamepadControl.LeftStickRight,
            GamepadControl.LeftStickDown,
            GamepadControl.LeftStickUp
        );
        if (move != Vector2.Zero)
            hands.Move = move;
        var look = Stick(
            GamepadControl.RightStickLeft,
            GamepadControl.RightStickRight,
            GamepadControl.RightStickUp,
            GamepadControl.RightStickDown
        );
        if (look != Vector2.Zero)
            hands.Look += look * (MathF.Pow(look.Length(), StickCurve - 1f) * StickDegrees * Time.UnscaledDelta);
        hands.Aims |= gamepad[GamepadControl.LeftTrigger].IsHeld;
        hands.Fires |= gamepad[GamepadControl.RightTrigger].IsHeld;
        hands.BeginsSprint |= gamepad[GamepadControl.LeftStickPress].WentDown;
        hands.Strikes |= gamepad[GamepadControl.RightStickPress].WentDown;
        hands.Jumps |= gamepad[GamepadControl.South].WentDown;
        hands.TogglesCrouch |= gamepad[GamepadControl.East].WentDown;
        hands.Reloads |= gamepad[GamepadControl.West].WentDown;
        hands.TogglesCover |= gamepad[GamepadControl.RightShoulder].WentDown;
        hands.ThrowsGrenade |= gamepad[GamepadControl.LeftShoulder].IsHeld;
        hands.Holsters |= gamepad[GamepadControl.DpadDown].WentDown;
        if (gamepad[GamepadControl.DpadRight].WentDown)
            hands.NextWeapon = 1;
        if (gamepad[GamepadControl.DpadLeft].WentDown)
            hands.NextWeapon = -1;

        Vector2 Stick(GamepadControl left, GamepadControl right, GamepadControl down, GamepadControl up)
        {
            var way = new Vector2(gamepad[right].Value - gamepad[left].Value, gamepad[up].Value - gamepad[down].Value);
            return way.Length() > 1f ? Vector2.Normalize(way) : way;
        }
    }
}
