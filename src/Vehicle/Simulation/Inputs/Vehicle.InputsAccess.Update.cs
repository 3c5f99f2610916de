using Utilities.Inputs;

namespace Rigwork.Core;

public partial class Vehicle
{
    public partial struct InputsAccess
    {
        /// <summary>
        /// Reads the player's controls, unless a script overrides them, and computes throttle, brake and clutch. Runs once a frame, or
        /// after an AI driver has written its inputs.
        /// </summary>
        public void Update(Vehicle? vehicle)
        {
            if (vehicle && !overrideInputs && IsDrivenByPlayer(vehicle))
            {
                UpdateInputsManager(vehicle);
                UpdateMobileInputs(vehicle);
            }
            // Any pressure on a pedal counts, even if it is light or began earlier, because it means that the driver wants to move.
            AnyInputWasPressed =
                FuelPedal > 0f
                || Settings.AutomaticTransmission && BrakePedal > 0f
                || GearShiftUpWasPressed
                || GearShiftDownWasPressed
                || EngineStartSwitchWasPressed
                || NOS
                || LaunchControlSwitchWasPressed;
            if (!vehicle)
                return;

            new UpdateJob
            {
                inputs = ref this,
                stats = ref vehicle.stats,
                transmission = ref vehicle.transmissionAccess,
                deltaTime = Utility.DeltaTime,
                manualTransmission = vehicle.isAIActive && !vehicle.assistant || Settings.ManualTransmission,
            }.Execute();

            UpdateRumble(vehicle);
        }

        /// <summary>
        /// Returns whether the player controls the car. If an AI car is the player's vehicle only because there is no other, its AI driver
        /// keeps control.
        /// </summary>
        static bool IsDrivenByPlayer(Vehicle vehicle) =>
            Manager
            && vehicle == Manager.PlayerVehicle
            && !vehicle.isAutopilotOn
            && (!vehicle.isAIActive || vehicle.assistant || vehicle == Manager.PlayerTarget);

        /// <summary>Reads the inputs that are assigned in the settings.</summary>
        public void UpdateInputsManager(Vehicle vehicle)
        {
            if (!InputsManager.Started)
                return;
            var settings = Settings;
            int gamepad = Manager!.PlayerGamepadIndex;

            SteeringWheel = Value(settings.steerInput);
            FuelPedal = Value(settings.fuelInput);
            FuelPedalWasPressed = Down(settings.fuelInput);
            FuelPedalWasReleased = InputsManager.InputUp(settings.fuelInput, gamepad);
            BrakePedal = Value(settings.brakeInput);
            BrakePedalWasPressed = Down(settings.brakeInput);
            ClutchPedal = Value(settings.clutchInput);
            ClutchPedalWasPressed = Down(settings.clutchInput);
            ReadHandbrake(vehicle, Value(settings.handbrakeInput), Down(settings.handbrakeInput));

            EngineStartSwitchWasPressed = CanStartEngine(vehicle) && Down(settings.engineStartSwitchInput);
            // Gears change when the button is released.
            GearShiftUpWasPressed = InputsManager.InputUp(settings.gearShiftUpButtonInput, gamepad);
            GearShiftDownWasPressed = InputsManager.InputUp(settings.gearShiftDownButtonInput, gamepad);
            NOS = IsNitrousWanted(vehicle, InputsManager.InputPress(settings.NOSButtonInput, gamepad));
            LaunchControlSwitchWasPressed = Down(settings.launchControlSwitchInput);
            ResetButtonWasPressed = Down(settings.resetButtonInput);
            LightSwitchWasPressed = Down(settings.lightSwitchInput);
            HighBeamLightButton = InputsManager.InputPress(settings.highBeamLightSwitchInput, gamepad);
            HighBeamLightSwitchWasPressed = Down(settings.highBeamLightSwitchInput);
            HighBeamLightSwitchWasDoublePressed = InputsManager.InputDoublePress(settings.highBeamLightSwitchInput, gamepad);
            InteriorLightSwitchWasPressed = Down(settings.interiorLightSwitchInput);
            SideSignalLeftLightSwitchWasPressed = Down(settings.sideSignalLeftLightSwitchInput);
            SideSignalRightLightSwitchWasPressed = Down(settings.sideSignalRightLightSwitchInput);
            HazardLightsSwitchWasPressed = Down(settings.hazardLightsSwitchInput);
            TrailerLinkSwitchWasPressed = Down(settings.trailerLinkSwitchInput);

            usingGamepadInput = InputsManager.LastDefaultInputSource == InputSource.Gamepad;
            usingMobileInput = false;

            float Value(string input) => InputsManager.InputValue(input, gamepad);
            bool Down(string input) => InputsManager.InputDown(input, gamepad);
        }

        /// <summary>
        /// Returns whether nitrous should boost the car. Once started, the game's nitro bar burns until it's empty, but it boosts only
        /// while the player holds the button or the throttle, and doesn't brake.
        /// </summary>
        readonly bool IsNitrousWanted(Vehicle vehicle, bool isHeld) =>
            (vehicle.isNitroBarBurning ?? isHeld) && (isHeld || FuelPedal > 0f) && BrakePedal == 0f;

        /// <summary>Reads the handbrake, but keeps it on until the countdown has ended.</summary>
        void ReadHandbrake(Vehicle vehicle, float handbrake, bool wasPressed) =>
            (Handbrake, HandbrakeWasPressed) = vehicle.raceCountDownCompleted ? (handbrake, wasPressed) : (1f, true);

        /// <summary>Whether the start switch works. If the engine is set to run all the time, it works only after a stall.</summary>
        static bool CanStartEngine(Vehicle vehicle) =>
            Settings.engineStartMode != ToolkitSettings.EngineStartMode.Always || vehicle.stats.isEngineStall;

        /// <summary>Releases the steering wheel and the pedals, and opens the clutch.</summary>
        public void ResetInputs(Vehicle vehicle)
        {
            SteeringWheel = FuelPedal = BrakePedal = ClutchPedal = Handbrake = 0f;
            FuelPedalWasPressed = FuelPedalWasReleased = BrakePedalWasPressed = ClutchPedalWasPressed = HandbrakeWasPressed = false;
            RawFuel = Fuel = Brake = ClutchPedalOrHandbrake = 0f;
            Clutch = 1f;
            vehicle.inputs = this;
        }
    }
}
