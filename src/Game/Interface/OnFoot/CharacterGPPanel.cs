using ZarnStudios.UIBase;

namespace ZarnStudios;

/// <summary>What a player on foot sees.</summary>
public partial class CharacterGPPanel : UIBasePanel
{
    /// <summary>The car the player stands at.</summary>
    public SceneObject? tmpTarget;
}
