namespace ZarnStudios;

/// <summary>Paint, rims and body parts for the player's car.</summary>
public partial class CustomizePanel : UISubPanel, ILobbyPage
{
    public virtual void Init() { }
}
