namespace Nimbo.UI;

/// <summary>Finds a clan by its name, or in a list of the clans with the most race wins.</summary>
public sealed class ClanSearchForm : BaseClanScreen
{
    const int MaxLeaders = 20;
    const int Rows = 10;

    [Authored]
    public InputField SearchInput = null!;

    [Authored]
    public ClanInfoForm ClanInfo = null!;

    [Authored]
    public ClanLeaderboardScroller Leaders = null!;

    /// <summary>The list of leading clans, shown until the player has searched for a name.</summary>
    [Authored]
    public SceneObject LeaderList = null!;

    [Runtime]
    public IClan NimboClan { get; private set; } = null!;

    protected override void OnCreated()
    {
        NimboClan = NimboModule.Get<NimboClanModule>();
        ClanInfo.OnJoin += OnJoinClan;
    }

    protected override void OnDestroyed() => ClanInfo.OnJoin -= OnJoinClan;

    protected override void OnDisabled() => SearchInput.Text = "";

    public override void Show()
    {
        base.Show();
        ClanInfo.Hidden();
        LeaderList.SetActive(true);
        LoadLeaders();
    }

    void LoadLeaders() =>
        NimboModule
            .Get<NimboLeaderboardModule>()
            .GetClanLeaderboard(
                new() { StatisticName = StatisticNames.RacesWon, MaxCount = MaxLeaders },
                IfShown<NimboGetClanLeaderboardResult>(answer =>
                {
                    if (!answer.IsSuccess)
                        PageReloader.Retry(this, answer.Error!, LoadLeaders);
                    else
                        Leaders.Spawn(NimboScriptable.Get<LeaderboardPrefabs>().LeaderboardClan, [.. answer.Leaderboard ?? []]);
                })
            );

    public void OnSearch()
    {
        if (SearchInput.Text != "")
            NimboClan.SearchClanByName(SearchInput.Text, IfShown<NimboGetClanEntityResult>(OnGetClan));
    }

    public void OnGetClan(NimboGetClanEntityResult answer)
    {
        if (!answer.IsSuccess || answer.ClanEntity is not { } clan)
        {
            new PopupViewer().ShowFabError(answer.Error!);
            return;
        }
        LeaderList.SetActive(false);
        ClanInfo.SceneObject.SetActive(true);
        ClanInfo.Display(clan);
    }

    public void OnJoinClan() => OnBack?.Invoke();

    internal static ClanSearchForm Add(Component window) => Add<ClanSearchForm>(window, "FIND A CLAN", static (area, form) =>
        {
            var column = Kit.Column(area, "Form", Sizes.WideGap).Filling();
            var line = Kit.Row(column, "Line").Sized(0f, Sizes.ButtonHeight);
            form.SearchInput = Kit.Input(line, "Clan name", limit: CreateClanForm.MaxNameLength, name: "Name").Growing();
            form.SearchInput.Submits(form, nameof(OnSearch));
            Kit.Button(line, "Search", ButtonStyle.Accent, Icons.Search).Needing(form.SearchInput).Calls(form, nameof(OnSearch));
            form.ClanInfo = ClanInfoForm.Add(column).Sized(0f, 480f);
            var choice = Kit.Column(column, "Choice", Sizes.Gap).Growing();
            Kit.Caption(choice, "Type the full name, or pick one below").Sized(0f, 34f);
            (form.LeaderList, form.Leaders) = (
                choice.SceneObject,
                Kit.List(choice, "Leaders", 10f).Growing().Rows<ClanLeaderboardScroller>(Rows)
            );
        });
}
