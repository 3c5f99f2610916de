namespace Rigwork.Base;

public partial class ToolkitSettings
{
    public InputSystem inputSystem;

    /// <summary>Whether to read the on-screen controls. They are ignored while the player uses a key or a gamepad.</summary>
    public bool useMobileInputs = true;

    public GamepadRumbleType gamepadRumbleType = GamepadRumbleType.Independent;
    public GamepadRumbleMask gamepadRumbleMask = GamepadRumbleMask.All;
    public bool useGamepadLevelledRumble = true;
    public bool useSeparateGamepadRumbleSides = true;
    Utility.Interval gamepadRumbleSpeedInterval = new(150f, 300f, false, true);

    /// <summary>Range of speeds, in km/h, over which the vibration from driving fast gets stronger.</summary>
    public Utility.Interval GamepadRumbleSpeedInterval
    {
        get => gamepadRumbleSpeedInterval;
        set
        {
            var min = Utility.AtLeast(value.min, 0f);
            gamepadRumbleSpeedInterval = new(min, Utility.AtLeast(value.max, min), false, true);
        }
    }

    // ---- Names of the inputs that a car reads ----

    public string steerInput = "Steering Wheel";
    public string fuelInput = "Fuel Pedal";
    public string brakeInput = "Brake Pedal";
    public string clutchInput = "Clutch Pedal";
    public string handbrakeInput = "Handbrake";
    public string engineStartSwitchInput = "Start Engine";
    public string gearShiftUpButtonInput = "Gear Shift Up";
    public string gearShiftDownButtonInput = "Gear Shift Down";
    public string NOSButtonInput = "NOS Boost";
    public string launchControlSwitchInput = "Switch Launch Control";
    public string resetButtonInput = "Reset Vehicle";
    public string changeCameraButtonInput = "Change Camera";
    public string forwardCameraViewInput = "Camera Forward";
    public string sidewaysCameraViewInput = "Camera Sideways";
    public string lightSwitchInput = "Switch Light";
    public string highBeamLightSwitchInput = "Switch High Beam Light";
    public string interiorLightSwitchInput = "Switch Interior Light";
    public string sideSignalLeftLightSwitchInput = "Switch Left Side Signal Light";
    public string sideSignalRightLightSwitchInput = "Switch Right Side Signal Light";
    public string hazardLightsSwitchInput = "Switch Hazard Lights";
    public string trailerLinkSwitchInput = "Switch Trailer Link";

    public bool switchHighBeamOnDoublePress = true;
    public bool linkTrailerManually;

    internal string[] InputNames =>
        [
            steerInput,
            fuelInput,
            brakeInput,
            clutchInput,
            handbrakeInput,
            gearShiftUpButtonInput,
            gearShiftDownButtonInput,
            engineStartSwitchInput,
            NOSButtonInput,
            launchControlSwitchInput,
            resetButtonInput,
            changeCameraButtonInput,
            forwardCameraViewInput,
            sidewaysCameraViewInput,
            lightSwitchInput,
            highBeamLightSwitchInput,
            interiorLightSwitchInput,
            sideSignalLeftLightSwitchInput,
            sideSignalRightLightSwitchInput,
            hazardLightsSwitchInput,
            trailerLinkSwitchInput,
        ];
}
