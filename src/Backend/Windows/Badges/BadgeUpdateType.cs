namespace Nimbo.UI;

public enum BadgeUpdateType
{
    UPDATE_ONCE = 0,
    UPDATE_WITH_INTERVAL = 1,
}
