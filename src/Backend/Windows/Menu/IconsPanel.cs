namespace Nimbo.UI;

/// <summary>Large buttons in a row, column, or grid, each of which opens a window.</summary>
public sealed class IconsPanel : Component
{
    /// <summary>The most recently created panel.</summary>
    public static IconsPanel? Instance;

    /// <summary>Scene that <see cref="LoadGame"/> loads.</summary>
    public string GameScene = "";

    protected override void OnCreated() => Instance = this;

    public void ShowStore() => Show<StorePrefabs>(static set => set.StoreWindows);

    public void ShowInvertory() => Show<InventoryPrefabs>(static set => set.Inventory);

    public void ShowLootBox() => Show<LootboxPrefabs>(static set => set.LootBoxes);

    public void ShowChat() => Show<ChatPrefabs>(static set => set.ChatWindow);

    public void ShowFriends() => Show<FriendsPrefabs>(static set => set.FriendsWindow);

    public void ShowClan() => Show<ClanPrefabs>(static set => set.WindowLoader);

    public void ShowLeaderboards() => Show<LeaderboardPrefabs>(static set => set.LeaderboardsWindow);

    /// <summary>Does nothing: tournaments have no window.</summary>
    public void ShowTournament() { }

    public void ShowDailyBonus() => Show<CalendarPrefabs>(static set => set.CalendarWindow);

    public void ShowRoulette() => Show<RoulettePrefabs>(static set => set.RouletteWindow);

    public void ShowMatchmaking() => Show<MatchmakingPrefabs>(static set => set.MatchmakingWindow);

    public void ShowAchievements() => Show<AchievementsPrefabs>(static set => set.AchievementsWindow);

    public void ShowDailyTasks() => Show<ProfileTasksPrefabs>(static set => set.ProfileTasksWindow);

    public void ShowForge() => Show<CraftPrefabs>(static set => set.CraftWindow);

    public void ShowNotification() => Show<NotificationPrefabs>(static set => set.NotificationWindow);

    public void ShowEvents() => Show<EventsPrefabs>(static set => set.EventWindow);

    public void LoadGame() => Game.Current.Scenes.LoadAsync(GameScene);

    /// <param name="buttons">
    /// Each button calls a method of this class. To find a button later, for example to add a badge, search for its text.
    /// </param>
    public static IconsPanel Add(LayoutGroup place, params ReadOnlySpan<(string Text, Sprite Icon, string Method)> buttons)
    {
        var panel = place.SceneObject.AddComponent<IconsPanel>();
        foreach (var (text, icon, method) in buttons)
            Kit.TileButton(place, text, icon).Calls(panel, method);
        return panel;
    }

    /// <summary>Opens the window if the game has one of this kind.</summary>
    static void Show<T>(Func<T, SceneObject> window)
        where T : WindowTemplates, new()
    {
        if (Game.Current.Assets.Exists(new T().ResourcePath))
            UIView.ShowWindow(window(NimboScriptable.Get<T>()));
        else
            Log.Detail($"There are no {typeof(T).Name}.");
    }
}
