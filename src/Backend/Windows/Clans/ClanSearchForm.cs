namespace Nimbo.UI;

/// <summary>Finds a clan by its name.</summary>
public sealed class ClanSearchForm : BaseClanScreen
{
    [Authored] public InputField SearchInput = null!;
    [Authored] public ClanInfoForm ClanInfo = null!;

    [Runtime] public IClan NimboClan { get; private set; } = null!;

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
    }

    public void OnSearch()
    {
        if (SearchInput.Text != "") NimboClan.SearchClanByName(SearchInput.Text, IfShown<NimboGetClanEntityResult>(OnGetClan));
    }

    public void OnGetClan(NimboGetClanEntityResult answer)
    {
        if (!answer.IsSuccess || answer.ClanEntity is not { } clan)
        {
            new PopupViewer().ShowFabError(answer.Error!);
            return;
        }
        ClanInfo.SceneObject.SetActive(true);
        ClanInfo.Display(clan);
    }

    public void OnJoinClan() => OnBack?.Invoke();

    internal static ClanSearchForm Add(Component window) => Add<ClanSearchForm>(window, "FIND A CLAN", static (area, form) =>
    {
        var column = Kit.Column(area, "Form", Sizes.WideGap).Filling();
        var line = Kit.Row(column, "Line").Sized(0f, Sizes.ButtonHeight);
        form.SearchInput = Kit.Input(line, "Name of the clan", limit: CreateClanForm.LongestName, name: "Name").Growing();
        form.SearchInput.Submits(form, nameof(OnSearch));
        Kit.Button(line, "Search", ButtonStyle.Accent, Icons.Search).Needing(form.SearchInput).Calls(form, nameof(OnSearch));
        Kit.Caption(column, "Its whole name. The leaderboards tell what clans are called.").Sized(0f, 34f);
        form.ClanInfo = ClanInfoForm.Add(column).Sized(0f, 480f);
    });
}
