using Nimbo.UI;

namespace ZarnStudios;

/// <summary>The garage page's column of small buttons for everything social. A badge on a button counts what is waiting there.</summary>
static class PeopleWays
{
    const float ButtonSize = 84f;
    const float Gap = 14f;

    /// <summary>Interval between the badges' updates: friends may write or ask while the player is in the garage.</summary>
    const int AskedEachMilliseconds = 10_000;

    /// <summary>Adds the column below the settings button of the top bar.</summary>
    public static void Add(Component garagePage)
    {
        var column = Kit.Column(garagePage, "People", Gap)
            .Sized(ButtonSize, 7f * (ButtonSize + Gap))
            .At(1f, 1f, -Sizes.Edge, -Sizes.TopBarHeight - Sizes.Gap)
            .SlidingIn(80f);
        var panel = column.SceneObject.AddComponent<IconsPanel>();
        Counted<FriendsBadge>(Way("Friends", Icons.People, nameof(IconsPanel.ShowFriends)));
        Counted<NotificationBadge>(Way("Inbox", Icons.Bell, nameof(IconsPanel.ShowNotification)));
        Way("Chat", Icons.Chat, nameof(IconsPanel.ShowChat));
        Counted<ClanBadge>(Way("Clan", Icons.Shield, nameof(IconsPanel.ShowClan)));
        Way("Leaderboards", Icons.Crown, nameof(IconsPanel.ShowLeaderboards));
        Way("Opponents", Icons.Flag, nameof(IconsPanel.ShowMatchmaking));
        var outside = Game.Current.Outside;
        if (outside.Settings.CommunityPage is { Length: > 0 } page)
            Kit.GlassButton(column, Icons.Heart, "Community", ButtonSize).Calls(() => outside.Links.Open(page));

        Button Way(string name, Sprite icon, string method) => Kit.GlassButton(column, icon, name, ButtonSize).Calls(panel, method);
    }

    static void Counted<T>(Button way)
        where T : AskingBadge, new() =>
        BaseBadge.Add<T>(way, overhang: 10f, static badge =>
            (badge.UpdateLogic, badge.IntervalMiliseconds) = (BadgeUpdateType.UPDATE_WITH_INTERVAL, AskedEachMilliseconds)
        );
}
