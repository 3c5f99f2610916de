namespace Rigwork.UI;

public partial class VehicleUIController
{
    [Runtime]
    MobileInputPreset[] mobilePresets = [];

    [Runtime]
    int activeMobilePreset;

    public MobileInputPreset[] MobilePresets
    {
        get => mobilePresets;
        set => mobilePresets = value ?? [];
    }

    public int ActiveMobilePreset
    {
        get => Math.Clamp(activeMobilePreset, 0, Math.Max(mobilePresets.Length - 1, 0));
        set
        {
            if (mobilePresets.Length > 0)
                activeMobilePreset = Math.Clamp(value, 0, mobilePresets.Length - 1);
        }
    }

    /// <summary>One layout of on-screen driving controls.</summary>
    public sealed partial class MobileInputPreset
    {
        /// <summary>Share of the steering and braking that the driving assistant controls, 0 to 1.</summary>
        public float steeringWheelValue;

        /// <summary>Shown only while the layout is in use.</summary>
        public RectTransform? Group { get; init; }

        public MobileInput SteeringWheelLeft { get; set; } = new();
        public MobileInput SteeringWheelRight { get; set; } = new();
        public MobileInput FuelPedal { get; set; } = new();
        public MobileInput BrakePedal { get; set; } = new();
        public MobileInput ClutchPedal { get; set; } = new();
        public MobileInput Handbrake { get; set; } = new();
        public MobileInput EngineStartSwitch { get; set; } = new();
        public MobileInput GearShiftUp { get; set; } = new();
        public MobileInput GearShiftDown { get; set; } = new();
        public MobileInput NOS { get; set; } = new();
        public MobileInput LaunchControlSwitch { get; set; } = new();
        public MobileInput Reset { get; set; } = new();
        public MobileInput ChangeCamera { get; set; } = new();
        public MobileInput LightSwitch { get; set; } = new();
        public MobileInput HighBeamLightSwitch { get; set; } = new();
        public MobileInput InteriorLightSwitch { get; set; } = new();
        public MobileInput LeftSideSignalSwitch { get; set; } = new();
        public MobileInput RightSideSignalSwitch { get; set; } = new();
        public MobileInput HazardLightsSwitch { get; set; } = new();
        public MobileInput TrailerLinkSwitch { get; set; } = new();

        /// <summary>Whether the player is touching any of the controls.</summary>
        public bool AnyInputInUse =>
            SteeringWheelLeft.Value > 0f
            || SteeringWheelRight.Value > 0f
            || FuelPedal.Value > 0f
            || BrakePedal.Value > 0f
            || ClutchPedal.Value > 0f
            || Handbrake.Value > 0f
            || EngineStartSwitch.Value > 0f
            || GearShiftUp.Value > 0f
            || GearShiftDown.Value > 0f
            || NOS.Value > 0f
            || LaunchControlSwitch.Value > 0f
            || Reset.Value > 0f
            || ChangeCamera.Value > 0f
            || LightSwitch.Value > 0f
            || HighBeamLightSwitch.Value > 0f
            || InteriorLightSwitch.Value > 0f
            || LeftSideSignalSwitch.Value > 0f
            || RightSideSignalSwitch.Value > 0f
            || HazardLightsSwitch.Value > 0f
            || TrailerLinkSwitch.Value > 0f;

        internal void Refresh(bool isActive)
        {
            if (Group && Group.SceneObject.ActiveSelf != isActive)
                Group.SceneObject.SetActive(isActive);
        }

        /// <summary>One control of the layout.</summary>
        public sealed partial class MobileInput
        {
            /// <summary>Touch control that provides the value, if any.</summary>
            public ITouchControl? Source { get; set; }

            /// <summary>0 to 1.</summary>
            public float Value => Source is { } source ? Utility.Clamp01(source.Value) : 0f;
            public bool IsValid => Source is not null;
        }
    }
}
