namespace ZarnStudios;

/// <summary>The lobby's settings page. The names of the choices are shown on it.</summary>
public partial class SettingsPanel : UISubPanel
{
    public enum QualityEnum { LOW = 0, MEDIUM = 1, HIGH = 2, VERYHIGH = 3 }
    public enum SteeringEnum { ARROWS = 0, STEERING = 1 }
    public enum SoundEnum { ON = 0, OFF = 1 }
    public enum HapticEnum { ON = 0, OFF = 1 }
    public enum LangEnum { ENGLISH = 0, PORTUGUÊS = 1, TURKCE = 2 }
    public enum VisualEnum { ON = 0, OFF = 1 }
}
