namespace ZarnStudios;

/// <summary>Everything the player owns.</summary>
public partial class InventoryPanel : UIBase.UIBasePanel, ILobbyPage
{
    public virtual void Init() { }
}
