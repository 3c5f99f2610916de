namespace Nimbo.UI;

/// <summary>A clan's card, with a button to join the clan or to ask for membership.</summary>
public sealed partial class ClanInfoForm : Component
{
    [Authored]
    public TextLabel DisplayName = null!;

    [Authored]
    public TextLabel Members = null!;

    [Authored]
    public TextLabel Level = null!;

    [Authored]
    public TextLabel Description = null!;

    [Authored]
    public TextLabel Admission = null!;

    [Authored]
    public SceneObject RequestButton = null!;

    [Authored]
    public SceneObject JoinButton = null!;

    [Authored]
    public ClanAvatarDrawer Avatar = null!;

    [Runtime]
    public IClan Clan { get; private set; } = null!;

    [Runtime]
    public IProfile Profile { get; private set; } = null!;

    [Runtime]
    public ClanEntity? ClanEntity { get; private set; }

    [Runtime]
    public Action? OnJoin { get; set; }

    protected override void OnCreated() => (Clan, Profile) = (NimboModule.Get<NimboClanModule>(), NimboModule.Get<NimboProfileModule>());

    /// <summary>Keeps the buttons true if others accept or remove the player while the card is open.</summary>
    protected override void OnEnabled()
    {
        Hear(Clan.OnJoinClan, _ => DisplayAgain());
        Hear(Clan.OnLeaveClan, DisplayAgain);
    }

    void DisplayAgain()
    {
        if (ClanEntity is { } clan)
            Display(clan);
    }

    public void Close() => SceneObject.SetActive(false);

    public void Display(ClanEntity entity)
    {
        ClanEntity = entity;
        var isOwn = entity.ClanID == Profile.ClanID;
        DisplayName.Text = entity.DisplayName;
        Description.Text = entity.Description;
        Members.Text = entity.MembersCount.ToString();
        Level.Text = (entity.LevelInfo?.Level ?? 0).ToString();
        string term;
        if (isOwn)
            term = "Your clan";
        else
            term = entity.Visibility == ClanVisibility.OPEN ? "Open to everyone" : "By request";
        Admission.Say(term);
        RequestButton.SetActive(entity.Visibility == ClanVisibility.BY_REQUEST && !isOwn);
        JoinButton.SetActive(entity.Visibility == ClanVisibility.OPEN && !isOwn);
        Avatar.Load(entity.ClanID, entity.Avatar);
    }

    public void SendJoinRequest()
    {
        var requestedID = ClanEntity!.ClanID;
        Clan.SendJoinRequest(requestedID, answer =>
        {
            Update(requestedID, RequestButton, answer);
            ShowResult(answer, "Request sent to clan. Waiting for accept");
        });
    }

    public void JoinHandler()
    {
        var requestedID = ClanEntity!.ClanID;
        Clan.JoinToClan(requestedID, answer =>
        {
            Update(requestedID, JoinButton, answer);
            ShowResult(answer, "You have successfully join the clan");
            if (answer.IsSuccess && !IsDestroyed)
                OnJoin?.Invoke();
        });
    }

    /// <summary>Hides the button after a success. After a refusal, loads the clan again, because its officers may have changed it.</summary>
    void Update(string requestedID, SceneObject button, NimboBaseResult answer)
    {
        if (!IsShown(requestedID))
            return;
        button.SetActive(!answer.IsSuccess);
        if (answer.IsSuccess)
            return;
        Clan.GetClanEntity(requestedID, NimboClanConstraints.Full(), current =>
        {
            if (!IsShown(requestedID))
                return;
            if (current.ClanEntity is { } clan)
                Display(clan);
            else if (current.Error?.NimboCode == ErrorCode.CLAN_NOT_FOUND)
                button.SetActive(false);
        });
    }

    bool IsShown(string clanID) => !IsDestroyed && ClanEntity?.ClanID == clanID;

    static void ShowResult(NimboBaseResult answer, string success) =>
        new PopupViewer().ShowSimplePopup(answer.IsSuccess ? new("Success", success) : new("Error", answer.Error!.ForPlayer));
}
