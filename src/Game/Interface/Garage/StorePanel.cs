namespace ZarnStudios;

/// <summary>Currency for money.</summary>
public partial class StorePanel : UIBase.UIBasePanel, ILobbyPage
{
    public virtual void Init() { }
}
