using Raylib_cs;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>Reads one of the library's gamepad slots, and notices when a gamepad is connected or disconnected.</summary>
sealed class GamepadReader(int place, InputState input)
{
    /// <summary>Time that the library runs the motors for, in seconds.</summary>
    const float VibrationSeconds = 0.5f;

    /// <summary>Interval at which running motors are restarted, in seconds.</summary>
    const float VibrationRenewal = 0.25f;

    static readonly (GamepadButton Theirs, GamepadControl Ours)[] Buttons =
    [
        (GamepadButton.RightFaceDown, GamepadControl.South),
        (GamepadButton.RightFaceRight, GamepadControl.East),
        (GamepadButton.RightFaceLeft, GamepadControl.West),
        (GamepadButton.RightFaceUp, GamepadControl.North),
        (GamepadButton.LeftTrigger1, GamepadControl.LeftShoulder),
        (GamepadButton.RightTrigger1, GamepadControl.RightShoulder),
        (GamepadButton.MiddleLeft, GamepadControl.Select),
        (GamepadButton.MiddleRight, GamepadControl.Start),
        (GamepadButton.LeftThumb, GamepadControl.LeftStickPress),
        (GamepadButton.RightThumb, GamepadControl.RightStickPress),
        (GamepadButton.LeftFaceUp, GamepadControl.DpadUp),
        (GamepadButton.LeftFaceDown, GamepadControl.DpadDown),
        (GamepadButton.LeftFaceLeft, GamepadControl.DpadLeft),
        (GamepadButton.LeftFaceRight, GamepadControl.DpadRight),
    ];

    Gamepad? gamepad;
    (float Low, float High) motors;
    double motorsTold;

    public void Read()
    {
        bool isThere = Raylib.IsGamepadAvailable(place);
        if (!isThere && gamepad is not null)
        {
            input.Disconnect(gamepad);
            gamepad = null;
        }
        if (!isThere)
            return;
        gamepad ??= input.Connect(Raylib.GetGamepadName_(place));

        foreach (var (theirs, ours) in Buttons)
            gamepad.Set(ours, Raylib.IsGamepadButtonDown(place, theirs) ? 1f : 0f);
        // Triggers rest at −1.
        gamepad.Set(GamepadControl.LeftTrigger, (Raylib.GetGamepadAxisMovement(place, GamepadAxis.LeftTrigger) + 1f) * 0.5f);
        gamepad.Set(GamepadControl.RightTrigger, (Raylib.GetGamepadAxisMovement(place, GamepadAxis.RightTrigger) + 1f) * 0.5f);
        gamepad.MoveStick(
            GamepadControl.LeftStickLeft,
            GamepadControl.LeftStickRight,
            Raylib.GetGamepadAxisMovement(place, GamepadAxis.LeftX)
        );
        gamepad.MoveStick(
            GamepadControl.LeftStickUp,
            GamepadControl.LeftStickDown,
            Raylib.GetGamepadAxisMovement(place, GamepadAxis.LeftY)
        );
        gamepad.MoveStick(
            GamepadControl.RightStickLeft,
            GamepadControl.RightStickRight,
            Raylib.GetGamepadAxisMovement(place, GamepadAxis.RightX)
        );
        gamepad.MoveStick(
            GamepadControl.RightStickUp,
            GamepadControl.RightStickDown,
            Raylib.GetGamepadAxisMovement(place, GamepadAxis.RightY)
        );
        Vibrate(gamepad.LowMotor, gamepad.HighMotor);
    }

    void Vibrate(float low, float high)
    {
        var now = Raylib.GetTime();
        var isRunning = low > 0f || high > 0f;
        if (motors == (low, high) && !(isRunning && now - motorsTold > VibrationRenewal))
            return;
        motors = (low, high);
        motorsTold = now;
        Raylib.SetGamepadVibration(place, low, high, VibrationSeconds);
    }
}
