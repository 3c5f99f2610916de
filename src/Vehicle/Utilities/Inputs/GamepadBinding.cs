namespace Utilities.Inputs;

/// <summary>Gamepad controls that an input can be bound to. The numbers are stored: never change them.</summary>
public enum GamepadBinding
{
    None = 0,
    DpadUp = 1,
    DpadDown = 2,
    DpadLeft = 3,
    DpadRight = 4,
    ButtonNorth = 5,
    ButtonEast = 6,
    ButtonSouth = 7,
    ButtonWest = 8,
    LeftStickButton = 9,
    LeftStickUp = 10,
    LeftStickRight = 11,
    LeftStickDown = 12,
    LeftStickLeft = 13,
    RightStickButton = 14,
    RightStickUp = 15,
    RightStickRight = 16,
    RightStickDown = 17,
    RightStickLeft = 18,
    LeftShoulder = 19,
    RightShoulder = 20,
    LeftTrigger = 21,
    RightTrigger = 22,
    StartButton = 23,
    SelectButton = 24,
}
