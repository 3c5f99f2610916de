using Raylib_cs;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>Reads one of the library's gamepad slots, and notices when a gamepad is connected or disconnected.</summary>
sealed class GamepadReader(int slot, InputState input)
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
    double motorsSetAt;

    public void Read()
    {
        bool isThere = Raylib.IsGamepadAvailable(slot);
        if (!isThere && gamepad is not null)
        {
            input.Disconnect(gamepad);
            gamepad = null;
        }
        if (!isThere)
            return;
        gamepad ??= input.Connect(Raylib.GetGamepadName_(slot));

        foreach (var (theirs, ours) in Buttons)
            gamepad.Set(ours, Raylib.IsGamepadButtonDown(slot, theirs) ? 1f : 0f);
        // Triggers rest at −1.
        gamepad.Set(GamepadControl.LeftTrigger, (Raylib.GetGamepadAxisMovement(slot, GamepadAxis.LeftTrigger) + 1f) * 0.5f);
        gamepad.Set(GamepadControl.RightTrigger, (Raylib.GetGamepadAxisMovement(slot, GamepadAxis.RightTrigger) + 1f) * 0.5f);
        gamepad.SetRawAxis(
            GamepadControl.LeftStickLeft,
            GamepadControl.LeftStickRight,
            Raylib.GetGamepadAxisMovement(slot, GamepadAxis.LeftX)
        );
        gamepad.SetRawAxis(
            GamepadControl.LeftStickUp,
            GamepadControl.LeftStickDown,
            Raylib.GetGamepadAxisMovement(slot, GamepadAxis.LeftY)
        );
        gamepad.SetRawAxis(
            GamepadControl.RightStickLeft,
            GamepadControl.RightStickRight,
            Raylib.GetGamepadAxisMovement(slot, GamepadAxis.RightX)
        );
        gamepad.SetRawAxis(
            GamepadControl.RightStickUp,
            GamepadControl.RightStickDown,
            Raylib.GetGamepadAxisMovement(slot, GamepadAxis.RightY)
        );
        Vibrate(gamepad.LowMotor, gamepad.HighMotor);
    }

    void Vibrate(float low, float high)
    {
        var now = Raylib.GetTime();
        var isRunning = low > 0f || high > 0f;
        if (motors == (low, high) && !(isRunning && now - motorsSetAt > VibrationRenewal))
            return;
        motors = (low, high);
        motorsSetAt = now;
        Raylib.SetGamepadVibration(slot, low, high, VibrationSeconds);
    }
}
