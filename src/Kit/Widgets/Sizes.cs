namespace ZarnKit;

/// <summary>Lengths in canvas units. The canvas is at least 1920 × 1080 units.</summary>
public static class Sizes
{
    public const float Title = 52f;
    public const float Heading = 36f;
    public const float Body = 28f;
    public const float Caption = 23f;

    public const float Gap = 16f;
    public const float WideGap = 28f;

    /// <summary>Distance between a panel's edge and its content.</summary>
    public const float Margin = 32f;

    /// <summary>Distance between the window's edge and everything else.</summary>
    public const float Edge = 48f;

    /// <summary>Width of a page that leaves the car visible beside it.</summary>
    public const float SideWidth = 980f;

    public const float ButtonHeight = 76f;
    public const float SmallButtonHeight = 58f;
    public const float RowHeight = 84f;
    public const float TopBarHeight = 104f;
    public const float Radius = 14f;
    public const float PanelRadius = 22f;
}
