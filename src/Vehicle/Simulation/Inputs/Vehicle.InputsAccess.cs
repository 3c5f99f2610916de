namespace Rigwork.Core;

public partial class Vehicle
{
    /// <summary>
    /// What the driver asks for, whoever that is: a player, a computer driver or a script. Pedals are 0..1, the
    /// steering wheel is −1 (left) to 1 (right). A plain value: jobs and cameras work on copies.
    /// </summary>
    public partial struct InputsAccess
    {
        // ---- The driver's controls ----
        public float SteeringWheel,
            FuelPedal,
            BrakePedal,
            ClutchPedal,
            Handbrake;
        public bool NOS;
        public bool FuelPedalWasPressed,
            FuelPedalWasReleased,
            BrakePedalWasPressed,
            ClutchPedalWasPressed,
            HandbrakeWasPressed;

        /// <summary>How far the driver holds the engine off the wheels, by pedal or handbrake.</summary>
        public float ClutchPedalOrHandbrake;
        public bool EngineStartSwitchWasPressed,
            GearShiftUpWasPressed,
            GearShiftDownWasPressed;

        /// <summary>Stays false: <see cref="NOS"/> is the one that counts.</summary>
        public bool NOSButton;
        public bool LaunchControlSwitchWasPressed,
            ResetButtonWasPressed;
        public bool LightSwitchWasPressed,
            HighBeamLightButton,
            HighBeamLightSwitchWasPressed,
            HighBeamLightSwitchWasDoublePressed,
            InteriorLightSwitchWasPressed;
        public bool SideSignalLeftLightSwitchWasPressed,
            SideSignalRightLightSwitchWasPressed,
            HazardLightsSwitchWasPressed;
        public bool TrailerLinkSwitchWasPressed;

        // ---- What reaches the car ----
        /// <summary>Throttle, before the rev limiter cuts it.</summary>
        public float RawFuel;
        public float Fuel,
            Brake;

        /// <summary>0 engaged, 1 open.</summary>
        public float Clutch;
        public bool AnyInputWasPressed;

        /// <summary>−1 reverse, 0 neutral, 1 forward.</summary>
        public int Direction;

        /// <summary>km/h, of the driven wheels.</summary>
        public float wheelsSpeed;

        /// <summary>km/h at idle in the current gear.</summary>
        public float minimumSpeed;

        // ---- Rumble, 0..1 ----
        public float speedLeftSideRumble,
            speedRightSideRumble;
        public float offRoadLeftSideRumble,
            offRoadRightSideRumble,
            offRoadRumbleMultiplier;
        public float nosRumble,
            sidewaysSlipSideRumble;
        public float forwardSlipLeftSideRumble,
            forwardSlipRightSideRumble;
        public float brakeSlipLeftSideRumble,
            brakeSlipRightSideRumble;
        public float gamepadLeftSideRumble,
            gamepadRightSideRumble,
            mobileRumble;

        /// <summary>Last sent.</summary>
        public float m_gamepadLeftSideRumble,
            m_gamepadRightSideRumble,
            m_mobileRumble;

        // ---- Controls given by a script; they replace the driver's while overrideInputs is on ----
        public float steeringWheel,
            overrideFuelPedal,
            overrideBrakePedal,
            overrideClutchPedal,
            overrideHandbrake;
        public bool overrideInputs;
        public bool overrideEngineStartSwitchWasPressed,
            overrideGearShiftUpWasPressed,
            overrideGearShiftDownWasPressed;
        public bool overrideNOSButton,
            overrideLaunchControlSwitchWasPressed,
            overrideResetButtonWasPressed;

        public bool usingGamepadInput,
            usingMobileInput;
        public bool raceStarted;
        public int overrideDirection;

        public override readonly string ToString() =>
            $"Steering Wheel: {SteeringWheel:0.00} | Fuel: {Fuel:0.00} | Brake: {Brake:0.00} | Clutch: {Clutch:0.00} | Handbrake: {Handbrake:0.00}";
    }
}
