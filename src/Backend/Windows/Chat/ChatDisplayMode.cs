namespace Nimbo.UI;

/// <summary>Dense lines for rooms full of people, bubbles for a few who know each other.</summary>
public enum ChatDisplayMode
{
    TEXT_MODE,
    BUBBLE_MODE,
}
