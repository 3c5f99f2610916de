using Utilities.Inputs;

namespace Rigwork.Core;

public partial class Vehicle
{
    public partial struct InputsAccess
    {
        /// <summary>
        /// Once a frame, or after a computer driver has written its wishes: reads the player's controls, unless a script
        /// overrides them, and works out what reaches the car.
        /// </summary>
        public void Update(Vehicle? vehicle)
        {
            if (vehicle && !overrideInputs && IsPlayerAtTheWheel(vehicle))
            {
                UpdateInputsManager(vehicle);
                UpdateMobileInputs(vehicle);
            }
            // However lightly a pedal is pressed, and since when: who does it wants to get on.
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

        /// <summary>A computer's car that stands in for the player's, for want of another, keeps its driver.</summary>
        static bool IsPlayerAtTheWheel(Vehicle vehicle) =>
            Manager
            && vehicle == Manager.PlayerVehicle
            && !vehicle.isAutopilotOn
            && (!vehicle.isAIActive || vehicle.assistant || vehicle == Manager.PlayerTarget);

        /// <summary>Reads the named inputs.</summary>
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
            HoldOrRead(vehicle, Value(settings.handbrakeInput), Down(settings.handbrakeInput));

            EngineStartSwitchWasPressed = CanStartEngine(vehicle) && Down(settings.engineStartSwitchInput);
            // Gears change when the lever is let go.
            GearShiftUpWasPressed = InputsManager.InputUp(settings.gearShiftUpButtonInput, gamepad);
            GearShiftDownWasPressed = InputsManager.InputUp(settings.gearShiftDownButtonInput, gamepad);
            NOS = IsPushWanted(vehicle, InputsManager.InputPress(settings.NOSButtonInput, gamepad));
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

        /// <summary>Once lit, the game's bar burns to its end; it pushes only a driver who wants to get on.</summary>
        readonly bool IsPushWanted(Vehicle vehicle, bool isHeld) =>
            (vehicle.isNitroBarBurning ?? isHeld) && (isHeld || FuelPedal > 0f) && BrakePedal == 0f;

        /// <summary>Nobody leaves the line before the countdown ends.</summary>
        void HoldOrRead(Vehicle vehicle, float handbrake, bool wasPressed) =>
            (Handbrake, HandbrakeWasPressed) = vehicle.raceCountDownCompleted ? (handbrake, wasPressed) : (1f, true);

        /// <summary>An engine that always runs needs its switch only after a stall.</summary>
        static bool CanStartEngine(Vehicle vehicle) =>
            Settings.engineStartMode != ToolkitSettings.EngineStartMode.Always || vehicle.stats.isEngineStall;

        /// <summary>At rest, the clutch open.</summary>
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
