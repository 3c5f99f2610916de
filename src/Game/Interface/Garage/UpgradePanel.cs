namespace ZarnStudios;

/// <summary>Raises the parts of the player's car from level to level.</summary>
public partial class UpgradePanel : UISubPanel, ILobbyPage
{
    public virtual void Init() { }
}
