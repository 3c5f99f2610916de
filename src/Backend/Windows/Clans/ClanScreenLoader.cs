namespace Nimbo.UI;

/// <summary>The clan window, which shows its home screen or one of the others.</summary>
public sealed class ClanScreenLoader : Component
{
    [Authored]
    public TextLabel Title = null!;

    [Authored]
    public ClanGeneral GeneralScreen = null!;

    [Authored]
    public CreateClanForm CreateScreen = null!;

    [Authored]
    public ClanSearchForm SearchScreen = null!;

    [Authored]
    public ProfileInvitations InvitationsScreen = null!;

    [Authored]
    public ClanRequests RequestsScreen = null!;

    [Authored]
    public ClanMetaScreen MetaScreen = null!;

    [Authored]
    public ClanMembers MembersScreen = null!;

    [Authored]
    public ClanChat ChatScreen = null!;

    [Authored]
    public ClanInventoryScreen InventoryScreen = null!;

    [Authored]
    public ClanTasksScreen TasksScreen = null!;

    [Runtime]
    public Dictionary<ClanScreen, BaseClanScreen> Screens { get; private set; } = [];

    [Runtime]
    public IProfile Profile { get; private set; } = null!;

    /// <summary>Null on the home screen.</summary>
    [Runtime]
    BaseClanScreen? shown;

    protected override void OnCreated()
    {
        Profile = NimboModule.Get<NimboProfileModule>();
        RegisterScreens();
    }

    public void RegisterScreens()
    {
        Screens = new()
        {
            [ClanScreen.CREATE_CLAN] = CreateScreen,
            [ClanScreen.SEARCH_CLAN] = SearchScreen,
            [ClanScreen.INVATIONS] = InvitationsScreen,
            [ClanScreen.REQUESTS] = RequestsScreen,
            [ClanScreen.CLAN_META] = MetaScreen,
            [ClanScreen.MEMBERS] = MembersScreen,
            [ClanScreen.CHAT] = ChatScreen,
            [ClanScreen.INVENTORY] = InventoryScreen,
            [ClanScreen.TASKS] = TasksScreen,
        };
        foreach (var screen in Screens.Values)
            screen.OnBack = LeaveScreen;
    }

    protected override void OnEnabled()
    {
        GeneralScreen.OnLoadScreen += OnLoadScreen;
        // A player who has been removed from the clan must leave its screens.
        Hear(NimboModule.Get<NimboClanModule>().OnLeaveClan, LeaveScreen);
        // Somebody who has become a member no longer needs the screens for finding or creating a clan.
        Hear(NimboModule.Get<NimboClanModule>().OnJoinClan, _ => LeaveScreen());
        Hear(NimboModule.Get<NimboClanModule>().OnRemovedFromClan, static clan =>
            new PopupViewer().ShowSimplePopup(new("CLAN", new Phrase("You're no longer in {0}.", clan.DisplayName)))
        );
        InitStartScene();
    }

    protected override void OnDisabled() => GeneralScreen.OnLoadScreen -= OnLoadScreen;

    public void InitStartScene()
    {
        foreach (var screen in Screens.Values)
            screen.Hide();
        shown = null;
        Title.Say("CLAN");
        GeneralScreen.SceneObject.SetActive(true);
        GeneralScreen.Load(Profile.ExistInClan);
    }

    /// <summary>Returns to the home screen. If it's already visible, it updates itself.</summary>
    void LeaveScreen()
    {
        if (shown is null)
            return;
        InitStartScene();
        Game.Current.Interface.FocusPage(GeneralScreen);
    }

    public void OnLoadScreen(ClanScreen screen)
    {
        GeneralScreen.SceneObject.SetActive(false);
        shown = Screens[screen];
        Title.Say(shown.Title);
        shown.Show();
    }

    /// <summary>Goes back one step: from a screen to the home screen, and from there out of the window.</summary>
    public void Back()
    {
        if (shown is null)
            SceneObject.SetActive(false);
        else
            shown.BackHandler();
    }

    internal static void Build(RectTransform root)
    {
        var page = Kit.SidePage(root, "CLAN");
        var loader = root.SceneObject.AddComponent<ClanScreenLoader>(l =>
        {
            (l.Title, l.GeneralScreen) = (page.Title, ClanGeneral.Add(page.Content));
            (l.CreateScreen, l.SearchScreen) = (CreateClanForm.Add(page.Content), ClanSearchForm.Add(page.Content));
            (l.InvitationsScreen, l.RequestsScreen) = (ProfileInvitations.Add(page.Content), ClanRequests.Add(page.Content));
            (l.MetaScreen, l.MembersScreen) = (ClanMetaScreen.Add(page.Content), ClanMembers.Add(page.Content));
            (l.ChatScreen, l.InventoryScreen) = (ClanChat.Add(page.Content), ClanInventoryScreen.Add(page.Content));
            l.TasksScreen = ClanTasksScreen.Add(page.Content);
        });
        page.Back.Calls(loader, nameof(Back));
    }
}
