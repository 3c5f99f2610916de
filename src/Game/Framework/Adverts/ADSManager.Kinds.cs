namespace ZarnStudios;

public sealed partial class ADSManager
{
    /// <summary>Purpose of a rewarded ad.</summary>
    public enum ADType
    {
        adsMainMenu = 0,
        finish2x = 1,
        skipPark = 2,
        daily2x = 3,
        rifle = 4,
        west = 5,
        race2x = 6,
        story2x = 7,
        park2x = 8,
    }
}
