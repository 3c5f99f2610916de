using ZarnStudios.UIBase;

namespace ZarnStudios;

/// <summary>The player's level with what each fifth brings, and his name.</summary>
public sealed partial class ProfilePanel : UIBasePanel, ILobbyPage
{
    public void Init() { }
}
