namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>
    /// The driver's inputs, from a player, an AI driver or a script. Pedals are 0 to 1, the steering wheel is −1 (left) to 1 (right). This
    /// is a plain value, so jobs and cameras can work on copies.
    /// </summary>
    public partial struct InputsAccess
    {
        // ---- The driver's controls ----
        public float SteeringWheel;
        public float FuelPedal;
        public float BrakePedal;
        public float ClutchPedal;
        public float Handbrake;
        public bool NOS;
        public bool FuelPedalWasPressed;
        public bool FuelPedalWasReleased;
        public bool BrakePedalWasPressed;
        public bool ClutchPedalWasPressed;
        public bool HandbrakeWasPressed;

        /// <summary>How far the driver disengages the clutch, by its pedal or the handbrake.</summary>
        public float ClutchPedalOrHandbrake;

        public bool EngineStartSwitchWasPressed;
        public bool GearShiftUpWasPressed;
        public bool GearShiftDownWasPressed;

        /// <summary>Always false. Use <see cref="NOS"/> instead.</summary>
        public bool NOSButton;

        public bool LaunchControlSwitchWasPressed;
        public bool ResetButtonWasPressed;
        public bool LightSwitchWasPressed;
        public bool HighBeamLightButton;
        public bool HighBeamLightSwitchWasPressed;
        public bool HighBeamLightSwitchWasDoublePressed;
        public bool InteriorLightSwitchWasPressed;
        public bool SideSignalLeftLightSwitchWasPressed;
        public bool SideSignalRightLightSwitchWasPressed;
        public bool HazardLightsSwitchWasPressed;
        public bool TrailerLinkSwitchWasPressed;

        // ---- Computed from the controls and the car's state ----

        /// <summary>Throttle before the rev limiter cuts it.</summary>
        public float RawFuel;

        public float Fuel;
        public float Brake;

        /// <summary>0 engaged, 1 disengaged.</summary>
        public float Clutch;

        public bool AnyInputWasPressed;

        /// <summary>−1 reverse, 0 neutral, 1 forward.</summary>
        public int Direction;

        /// <summary>Speed of the driven wheels, in km/h.</summary>
        public float wheelsSpeed;

        /// <summary>Speed at idle in the current gear, in km/h.</summary>
        public float minimumSpeed;

        // ---- Rumble, 0..1 ----
        public float speedLeftSideRumble;
        public float speedRightSideRumble;
        public float offRoadLeftSideRumble;
        public float offRoadRightSideRumble;
        public float offRoadRumbleMultiplier;
        public float nosRumble;
        public float sidewaysSlipSideRumble;
        public float forwardSlipLeftSideRumble;
        public float forwardSlipRightSideRumble;
        public float brakeSlipLeftSideRumble;
        public float brakeSlipRightSideRumble;
        public float gamepadLeftSideRumble;
        public float gamepadRightSideRumble;
        public float mobileRumble;

        // ---- Rumble that was last sent ----
        public float m_gamepadLeftSideRumble;
        public float m_gamepadRightSideRumble;
        public float m_mobileRumble;

        // ---- Rumble averaged over the last moments ----
        float averageLeftRumble;
        float averageRightRumble;

        // ---- Controls given by a script; they replace the driver's while overrideInputs is on ----
        public float steeringWheel;
        public float overrideFuelPedal;
        public float overrideBrakePedal;
        public float overrideClutchPedal;
        public float overrideHandbrake;
        public bool overrideInputs;
        public bool overrideEngineStartSwitchWasPressed;
        public bool overrideGearShiftUpWasPressed;
        public bool overrideGearShiftDownWasPressed;
        public bool overrideNOSButton;
        public bool overrideLaunchControlSwitchWasPressed;
        public bool overrideResetButtonWasPressed;

        public bool usingGamepadInput;
        public bool usingMobileInput;
        public bool raceStarted;
        public int overrideDirection;

        public override readonly string ToString() =>
            $"Steering Wheel: {SteeringWheel:0.00} | Fuel: {Fuel:0.00} | Brake: {Brake:0.00} | Clutch: {Clutch:0.00} | Handbrake: {Handbrake:0.00}";
    }
}
