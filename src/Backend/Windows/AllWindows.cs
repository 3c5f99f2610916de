namespace Nimbo.UI;

/// <summary>Registers the templates of all windows in the backend layer. Add each new window here.</summary>
public static class AllWindows
{
    public static void Register(AssetStore assets)
    {
        Add(SignInWindows.Make);
        Add(Popups.Make);
        assets.Register(UIView.CanvasPath, Popups.MakeCanvas);
        Add(CommonTemplates.Make);
        Add(RevealTemplates.Make);
        Add(ProfileTemplates.Make);
        Add(CurrencyTemplates.Make);
        Add(StoreTemplates.Make);
        Add(LootboxTemplates.Make);
        Add(CalendarTemplates.Make);
        Add(TaskTemplates.Make);
        Add(EventTemplates.Make);
        Add(AchievementTemplates.Make);
        Add(PassTemplates.Make);
        Add(RouletteTemplates.Make);
        Add(InventoryTemplates.Make);
        Add(CraftTemplates.Make);
        Add(FriendsTemplates.Make);
        Add(LeaderboardTemplates.Make);
        Add(InboxTemplates.Make);
        Add(ChatTemplates.Make);
        Add(MatchmakingTemplates.Make);
        Add(ClanTemplates.Make);

        void Add<T>(Func<T> make)
            where T : WindowTemplates, new() => assets.Register(new T().ResourcePath, make);
    }
}
