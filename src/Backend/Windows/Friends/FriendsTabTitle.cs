namespace Nimbo.UI;

public enum FriendsTabTitle
{
    FRIENDS = 0,
    REQUESTED = 1,
    ONLINE = 2,
}
