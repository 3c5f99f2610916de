namespace Nimbo.UI;

public enum ClanBadgeMode
{
    ALL = 0,
    REQUESTS = 1,
    INVATIONS = 2,
}
