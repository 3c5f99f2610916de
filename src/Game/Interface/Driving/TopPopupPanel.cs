namespace ZarnStudios;

/// <summary>The banner at the top of the picture.</summary>
public sealed partial class TopPopupPanel
{
    public enum TopPopupEnum { story1 = 0, story2 = 1 }
}
