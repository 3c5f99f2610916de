using Nimbo.UI;

namespace ZarnStudios;

/// <summary>
/// The column of small buttons for all social features on the garage page. A badge on a button counts the new messages or requests.
/// </summary>
static class SocialButtons
{
    const float ButtonSize = 84f;
    const float Gap = 14f;

    /// <summary>
    /// Interval between updates of the badges. Messages and friend requests may arrive while the player is in the garage.
    /// </summary>
    const int RefreshMilliseconds = 10_000;

    /// <summary>Adds the column below the settings button of the top bar.</summary>
    public static void Add(Component garagePage)
    {
        var column = Kit.Column(garagePage, "People", Gap)
            .Sized(ButtonSize, 7f * (ButtonSize + Gap))
            .At(1f, 1f, -Sizes.Edge, -Sizes.TopBarHeight - Sizes.Gap)
            .SlidingIn(80f);
        var panel = column.SceneObject.AddComponent<IconsPanel>();
        AddBadge<FriendsBadge>(AddButton("Friends", Icons.People, nameof(IconsPanel.ShowFriends)));
        AddBadge<NotificationBadge>(AddButton("Inbox", Icons.Bell, nameof(IconsPanel.ShowNotification)));
        AddButton("Chat", Icons.Chat, nameof(IconsPanel.ShowChat));
        AddBadge<ClanBadge>(AddButton("Clan", Icons.Shield, nameof(IconsPanel.ShowClan)));
        AddButton("Leaderboards", Icons.Crown, nameof(IconsPanel.ShowLeaderboards));
        AddButton("Opponents", Icons.Flag, nameof(IconsPanel.ShowMatchmaking));
        var outside = Game.Current.Outside;
        if (outside.Settings.CommunityPage is { Length: > 0 } page)
            Kit.GlassButton(column, Icons.Heart, "Community", ButtonSize).Calls(() => outside.Links.Open(page));

        Button AddButton(string name, Sprite icon, string method) => Kit.GlassButton(column, icon, name, ButtonSize).Calls(panel, method);
    }

    static void AddBadge<T>(Button button)
        where T : BackendBadge, new() =>
        BaseBadge.Add<T>(button, overhang: 10f, static badge =>
            (badge.UpdateLogic, badge.IntervalMiliseconds) = (BadgeUpdateType.UPDATE_WITH_INTERVAL, RefreshMilliseconds)
        );
}
