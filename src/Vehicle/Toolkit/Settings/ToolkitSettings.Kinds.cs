namespace Rigwork.Base;

public partial class ToolkitSettings
{
    /// <summary>Sections of the settings. Problems are reported by section.</summary>
    public enum SettingsEditorFoldout
    {
        None,
        General,
        AI,
        Behaviour,
        Damage,
        Cameras,
        PlayerInputs,
        EnginesChargers,
        TireCompounds,
        Grounds,
        SFX,
        VFX,
        Editor,
    }

    public enum TransmissionType
    {
        Manual,
        Automatic,
    }

    public enum EngineStartMode
    {
        Always,
        AnyKeyPress,
        EngineStartKey,
    }

    /// <summary>How inputs are read. Only <see cref="InputsManager"/> works; the other value is replaced with it at the start.</summary>
    public enum InputSystem
    {
        InputsManager,
        EngineLegacyInputManager,
    }

    public enum GamepadRumbleType
    {
        Off,
        FollowCamera,
        Independent,
    }

    [Flags]
    public enum GamepadRumbleMask
    {
        Nothing = 0,
        Speed = 1,
        OffRoad = 2,
        NOS = 4,
        SidewaysSlip = 8,
        ForwardSlip = 16,
        BrakeSlip = 32,
        All = -1,
    }

    public enum SteeringInterpolation
    {
        Instant,
        Linear,
        Exponential,
    }

    public enum CounterSteerType
    {
        PhysicsAndVisuals,
        VisualsOnly,
    }
}
