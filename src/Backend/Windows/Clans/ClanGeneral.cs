namespace Nimbo.UI;

/// <summary>The clan window's home screen: the player's clan and all that belongs to it, or the ways into one.</summary>
public sealed partial class ClanGeneral : Component
{
    /// <summary>What a member sees, and what somebody without a clan does.</summary>
    [Authored]
    public SceneObject Inside = null!,
        Outside = null!;

    /// <summary>For its leader only.</summary>
    [Authored]
    public Button Disband = null!;

    [Authored]
    public ClanMetaIcon ClanMeta = null!;

    /// <summary>What a badge of one's own might look like.</summary>
    [Authored]
    public ClanAvatarDrawer Sample = null!;

    public event Action<ClanScreen>? OnLoadScreen;

    // The window loads it before it is created itself.
    public static IClan Clan => NimboModule.Get<NimboClanModule>();
    public static IProfile Profile => NimboModule.Get<NimboProfileModule>();

    /// <summary>Others may accept or remove the player while he looks at it.</summary>
    protected override void OnEnabled()
    {
        Hear(Clan.OnJoinClan, _ => Load(true));
        Hear(Clan.OnCreateClan, _ => Load(true));
        Hear(Clan.OnLeaveClan, () => Load(false));
        Hear(Clan.OnRoleChanged, ShowWhatLeaderMay);
    }

    public void Load(bool existInClan)
    {
        Inside.SetActive(existInClan);
        Outside.SetActive(!existInClan);
        ShowWhatLeaderMay();
        if (!existInClan)
            Sample.Load("", NimboScriptable.Get<ClanIcons>().AnyBadge());
        InitMetaIcon();
    }

    void ShowWhatLeaderMay() => Disband.SceneObject.SetActive(ClanMetaData.IsAdminRole(Clan.CurrentRoleID));

    void InitMetaIcon()
    {
        if (!Profile.ExistInClan)
            return;
        if (Profile.ClanEntity is { } known)
            ClanMeta.Init(known);
        // It may have got another badge, or members, since.
        var asked = Profile.ClanID;
        Clan.GetClanEntity(asked, NimboClanConstraints.Full(), answer =>
        {
            if (IsDestroyed || asked != Profile.ClanID)
                return;
            if (answer is { IsSuccess: true, ClanEntity: { } clan })
                ClanMeta.Init(clan);
            else if (!answer.IsSuccess)
                LoadTrouble.Retry(this, answer.Error!, InitMetaIcon);
        });
    }

    public void ShowCreateClan() => OnLoadScreen?.Invoke(ClanScreen.CREATE_CLAN);

    public void ShowSearchClan() => OnLoadScreen?.Invoke(ClanScreen.SEARCH_CLAN);

    public void ShowInvations() => OnLoadScreen?.Invoke(ClanScreen.INVATIONS);

    public void ShowRequests() => OnLoadScreen?.Invoke(ClanScreen.REQUESTS);

    public void ShowClanMeta() => OnLoadScreen?.Invoke(ClanScreen.CLAN_META);

    public void ShowClanMembers() => OnLoadScreen?.Invoke(ClanScreen.MEMBERS);

    public void ShowChat() => OnLoadScreen?.Invoke(ClanScreen.CHAT);

    public void ShowInventory() => OnLoadScreen?.Invoke(ClanScreen.INVENTORY);

    public void ShowTasks() => OnLoadScreen?.Invoke(ClanScreen.TASKS);

    public void LeaveClanHandler() =>
        new PopupViewer().ShowYesNoPopup(new("Warning", "Are you sure you want to leave the clan?", () => Clan.LeaveClan(OnLeft)));

    public void DisbandClanHandler() =>
        new PopupViewer().ShowYesNoPopup(new("Warning", "Are you sure you want to disband the clan?", () => Clan.DisbandClan(OnLeft)));

    void OnLeft(NimboBaseResult answer)
    {
        if (!answer.IsSuccess)
            new PopupViewer().ShowFabError(answer.Error!);
        else if (!IsDestroyed)
            Load(false);
    }
}
