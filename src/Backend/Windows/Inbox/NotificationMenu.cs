namespace Nimbo.UI;

public enum NotificationMenu
{
    MESSAGES = 0,
    PRIVATE = 1,
}
