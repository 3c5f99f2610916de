namespace ZarnStudios;

/// <summary>The lobby's general pop-up.</summary>
public sealed partial class PopupPanel
{
    public enum PopUpEnum
    {
        showroom = 0, upgrade = 1, inventory = 2, customize = 3,
        advRifle = 4, advWest = 5, connectionError = 6, hostError = 7,
    }
}
