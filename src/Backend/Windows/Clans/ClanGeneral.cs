namespace Nimbo.UI;

/// <summary>Home screen of the clan window: the player's clan and everything in it, or the ways to join one.</summary>
public sealed partial class ClanGeneral : Component
{
    /// <summary>Shown to clan members.</summary>
    [Authored]
    public SceneObject Inside = null!;

    /// <summary>Shown to players without a clan.</summary>
    [Authored]
    public SceneObject Outside = null!;

    /// <summary>Shown only to the clan's leader.</summary>
    [Authored]
    public Button Disband = null!;

    [Authored]
    public ClanMetaIcon ClanMeta = null!;

    /// <summary>Random badge on the button for creating a clan.</summary>
    [Authored]
    public ClanAvatarDrawer Sample = null!;

    public event Action<ClanScreen>? OnLoadScreen;

    // Static, because the window loads this screen before OnCreated has run.
    public static IClan Clan => NimboModule.Get<NimboClanModule>();
    public static IProfile Profile => NimboModule.Get<NimboProfileModule>();

    /// <summary>Keeps the screen up to date, because others may accept or remove the player while it is open.</summary>
    protected override void OnEnabled()
    {
        Hear(Clan.OnJoinClan, _ => Load(true));
        Hear(Clan.OnCreateClan, _ => Load(true));
        Hear(Clan.OnLeaveClan, () => Load(false));
        Hear(Clan.OnRoleChanged, ShowLeaderActions);
    }

    public void Load(bool existInClan)
    {
        Inside.SetActive(existInClan);
        Outside.SetActive(!existInClan);
        ShowLeaderActions();
        if (!existInClan)
            Sample.Load("", NimboScriptable.Get<ClanIcons>().RandomBadge());
        InitMetaIcon();
    }

    void ShowLeaderActions() => Disband.SceneObject.SetActive(ClanMetaData.IsAdminRole(Clan.CurrentRoleID));

    void InitMetaIcon()
    {
        if (!Profile.ExistInClan)
            return;
        if (Profile.ClanEntity is { } known)
            ClanMeta.Init(known);
        // The stored badge or number of members may be out of date.
        var requestedID = Profile.ClanID;
        Clan.GetClanEntity(requestedID, NimboClanConstraints.Full(), answer =>
        {
            if (IsDestroyed || requestedID != Profile.ClanID)
                return;
            if (answer is { IsSuccess: true, ClanEntity: { } clan })
                ClanMeta.Init(clan);
            else if (!answer.IsSuccess)
                PageReloader.Retry(this, answer.Error!, InitMetaIcon);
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
        if (!answer.ShowError() && !IsDestroyed)
            Load(false);
    }
}
