using Utilities.Inputs.Components;

namespace Utilities.Inputs;

public static class InputUtilities
{
    /// <summary>
    /// Returns the state of a key. While the player types in a text field, every key counts as released. Caps Lock and Print Screen always
    /// do.
    /// </summary>
    public static Control KeyToKeyControl(Key key) =>
        key is > Key.None and <= Key.OEM5 and not (Key.CapsLock or Key.PrintScreen) && !Game.Current.Interface.IsTyping
            ? Game.Current.Input[key]
            : default;

    public static Control GamepadBindingToButtonControl(Gamepad? gamepad, GamepadBinding binding) =>
        gamepad is not null && ControlOf(binding) is var control and not GamepadControl.None ? gamepad[control] : default;

    // The default gamepad is combined with the keyboard; any other gamepad is read alone. If the gamepad isn't connected, only the keyboard
    // is read.

    public static float Value(InputSourceAccess[] keyboard, InputSourceAccess[][] gamepads, int input, int gamepad)
    {
        if (input < 0)
            return 0f;
        var byKeys = keyboard[input].value;
        if (gamepad < 0 || gamepad >= gamepads[input].Length)
            return byKeys;
        var byGamepad = gamepads[input][gamepad].value;
        if (gamepad != InputsManager.DefaultGamepadIndexFallback)
            return byGamepad;
        return byGamepad != 0f && (byKeys == 0f || InputsManager.InputSourcePriority == InputSource.Gamepad) ? byGamepad : byKeys;
    }

    public static ControlFlags Flags(InputSourceAccess[] keyboard, InputSourceAccess[][] gamepads, int input, int gamepad)
    {
        if (input < 0)
            return default;
        if (gamepad < 0 || gamepad >= gamepads[input].Length)
            return keyboard[input].Flags;
        var byGamepad = gamepads[input][gamepad].Flags;
        return gamepad != InputsManager.DefaultGamepadIndexFallback ? byGamepad : keyboard[input].Flags | byGamepad;
    }

    static GamepadControl ControlOf(GamepadBinding binding) =>
        binding switch
        {
            GamepadBinding.DpadUp => GamepadControl.DpadUp,
            GamepadBinding.DpadDown => GamepadControl.DpadDown,
            GamepadBinding.DpadLeft => GamepadControl.DpadLeft,
            GamepadBinding.DpadRight => GamepadControl.DpadRight,
            GamepadBinding.ButtonNorth => GamepadControl.North,
            GamepadBinding.ButtonEast => GamepadControl.East,
            GamepadBinding.ButtonSouth => GamepadControl.South,
            GamepadBinding.ButtonWest => GamepadControl.West,
            GamepadBinding.LeftStickButton => GamepadControl.LeftStickPress,
            GamepadBinding.LeftStickUp => GamepadControl.LeftStickUp,
            GamepadBinding.LeftStickRight => GamepadControl.LeftStickRight,
            GamepadBinding.LeftStickDown => GamepadControl.LeftStickDown,
            GamepadBinding.LeftStickLeft => GamepadControl.LeftStickLeft,
            GamepadBinding.RightStickButton => GamepadControl.RightStickPress,
            GamepadBinding.RightStickUp => GamepadControl.RightStickUp,
            GamepadBinding.RightStickRight => GamepadControl.RightStickRight,
            GamepadBinding.RightStickDown => GamepadControl.RightStickDown,
            GamepadBinding.RightStickLeft => GamepadControl.RightStickLeft,
            GamepadBinding.LeftShoulder => GamepadControl.LeftShoulder,
            GamepadBinding.RightShoulder => GamepadControl.RightShoulder,
            GamepadBinding.LeftTrigger => GamepadControl.LeftTrigger,
            GamepadBinding.RightTrigger => GamepadControl.RightTrigger,
            GamepadBinding.StartButton => GamepadControl.Start,
            GamepadBinding.SelectButton => GamepadControl.Select,
            _ => GamepadControl.None,
        };
}
