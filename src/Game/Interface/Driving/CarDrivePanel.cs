using ZarnStudios.UIBase;

namespace ZarnStudios;

/// <summary>What a driver sees.</summary>
public partial class CarDrivePanel : UIBasePanel
{
    public SceneObject? parkPanel;
    public TextLabel? parkingCrashText;
    /// <summary>The car the player stands at.</summary>
    public SceneObject? tmpTarget;
}
