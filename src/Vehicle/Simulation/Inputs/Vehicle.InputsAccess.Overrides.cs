namespace Rigwork.Core;

public partial class Vehicle
{
    public partial struct InputsAccess
    {
        // These methods let scripts and other controllers drive a car. They apply only while SetOverrideInputs is on.

        public static void SetOverrideInputs(Vehicle vehicle, bool state) => vehicle.inputs.overrideInputs = state;

        public static bool GetOverrideInputs(Vehicle vehicle) => vehicle.inputs.overrideInputs;

        public static void SetSteeringWheel(Vehicle vehicle, float value) => vehicle.inputs.steeringWheel = value;

        public static void SetFuelPedal(Vehicle vehicle, float value)
        {
            ref var inputs = ref vehicle.inputs;
            inputs.FuelPedalWasReleased = Utility.IsUpFromLastState(value, inputs.overrideFuelPedal);
            inputs.FuelPedalWasPressed = Utility.IsDownFromLastState(value, inputs.overrideFuelPedal);
            inputs.overrideFuelPedal = value;
        }

        public static void SetBrakePedal(Vehicle vehicle, float value) =>
            SetPedal(ref vehicle.inputs.overrideBrakePedal, ref vehicle.inputs.BrakePedalWasPressed, value);

        public static void SetClutchPedal(Vehicle vehicle, float value) =>
            SetPedal(ref vehicle.inputs.overrideClutchPedal, ref vehicle.inputs.ClutchPedalWasPressed, value);

        public static void SetHandbrake(Vehicle vehicle, float value) =>
            SetPedal(ref vehicle.inputs.overrideHandbrake, ref vehicle.inputs.HandbrakeWasPressed, value);

        public static void SetStartOrEngineButtonSwitch(Vehicle vehicle, bool downState) =>
            vehicle.inputs.overrideEngineStartSwitchWasPressed = downState;

        public static void SetGearShiftUpSwitch(Vehicle vehicle, bool downState) =>
            vehicle.inputs.overrideGearShiftUpWasPressed = downState;

        public static void SetGearShiftDownSwitch(Vehicle vehicle, bool downState) =>
            vehicle.inputs.overrideGearShiftDownWasPressed = downState;

        public static void SetNOSButton(Vehicle vehicle, bool pressState) => vehicle.inputs.overrideNOSButton = pressState;

        public static void SetLaunchControlSwitch(Vehicle vehicle, bool downState) =>
            vehicle.inputs.overrideLaunchControlSwitchWasPressed = downState;

        public static void SetResetButtonSwitch(Vehicle vehicle, bool downState) =>
            vehicle.inputs.overrideResetButtonWasPressed = downState;

        public static void SetDirection(Vehicle vehicle, int direction) => vehicle.inputs.overrideDirection = direction;

        static void SetPedal(ref float pedal, ref bool wasPressed, float value)
        {
            wasPressed = Utility.IsDownFromLastState(value, pedal);
            pedal = value;
        }
    }
}
