namespace ZarnKit;

/// <summary>Lengths of the interface in canvas units: the window is 1920 × 1080 of them.</summary>
public static class Sizes
{
    public const float Title = 52f,
        Heading = 36f,
        Body = 28f,
        Caption = 23f;

    public const float Gap = 16f,
        WideGap = 28f;

    /// <summary>From a panel's edge to its content.</summary>
    public const float Margin = 32f;

    /// <summary>From the window's edge to anything.</summary>
    public const float Edge = 48f;

    /// <summary>The width of a page beside which the car stays in sight.</summary>
    public const float SideWidth = 980f;

    public const float ButtonHeight = 76f,
        SmallButtonHeight = 58f,
        RowHeight = 84f,
        TopBarHeight = 104f;
    public const float Radius = 14f,
        PanelRadius = 22f;
}
