using Nimbo.UI;

namespace ZarnTrials;

/// <summary>An island in the test lobby. Clicking it opens a window of the interface.</summary>
sealed class LobbyIsland : Component
{
    public WindowID Window;

    public void ClickHandler()
    {
        var ways = IconsPanel.Instance!;
        switch (Window)
        {
            case WindowID.SHOP:
                ways.ShowStore();
                break;
            case WindowID.FRIENDS:
                ways.ShowFriends();
                break;
            case WindowID.FORGE:
                ways.ShowForge();
                break;
            case WindowID.EVENTS:
                ways.ShowEvents();
                break;
            case WindowID.MATCHMAKING:
                ways.ShowMatchmaking();
                break;
            case WindowID.CLAN:
                ways.ShowClan();
                break;
        }
    }
}
