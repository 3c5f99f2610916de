namespace Nimbo.UI;

/// <summary>How messages look: dense lines for busy chats, or bubbles for conversations between a few players.</summary>
public enum ChatDisplayMode
{
    TEXT_MODE,
    BUBBLE_MODE,
}
