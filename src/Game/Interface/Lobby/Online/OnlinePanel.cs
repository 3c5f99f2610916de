using ZarnStudios.UIBase;

namespace ZarnStudios;

/// <summary>The online races; a click brings one to the front.</summary>
public sealed class OnlinePanel : UIBasePanel
{
    public static OnlinePanel? Instance;

    [Authored] public RectTransform rootOnlineArea = null!;
    [Authored] public SceneObject confirmArea = null!;
    [Authored] public PhotoCard confirmOnlineRaceButtonPrefab = null!;
    [Authored] public Button hidePopUpButton = null!;
    [Authored] public WaitingScreenOnlinePanel _waitingScreenOnlinePanel = null!;

    /// <summary>The match that matchmaking has found: who was matched drives in one race. Empty otherwise.</summary>
    [Runtime] public Guid foundMatch;

    static List<OnlineRaceManager.OnlineRaceClass> Races => OnlineRaceManager.Instance.Alive()?.onlineRaceClassList ?? [];

    protected override void OnCreated()
    {
        base.OnCreated();
        Instance = this;
    }

    protected override void OnEnabled()
    {
        Hear(Events.UILobby.OnlineRaceButtonClicked, ShowConfirmArea);
        Hear(Events.UILobby.OnlineWaitingPanelShow, ShowWaitingScreen);
        Hear(hidePopUpButton.OnClick, HidePopUpButtonClicked);
        confirmArea.SetActive(false);
    }

    /// <summary>Lists the races anew.</summary>
    public void Init()
    {
        for (var i = rootOnlineArea.ChildCount - 1; i >= 0; i--) Destroy(rootOnlineArea.GetChild(i).SceneObject);
        for (var i = 0; i < Races.Count; i++)
        {
            var (id, race) = (i, Races[i]);
            var card = Kit.PhotoCard(rootOnlineArea, race.raceLogoName, race.raceName, name: $"Online race {id}");
            card.Detail.Say("PP {0} at most", race.ppLimit);
            card.Button.OnClick.AddListener(() => Events.UILobby.OnlineRaceButtonClicked.Call(id));
        }
    }

    void ShowConfirmArea(int id)
    {
        ShowTopBar(false);
        confirmArea.SetActive(true);
        var card = confirmOnlineRaceButtonPrefab;
        card.Photo.Photo = Races[id].raceLogoName;
        card.Title.Say(Races[id].raceName);
        card.Detail.Say("PP {0} at most", Races[id].ppLimit);
    }

    void HidePopUpButtonClicked()
    {
        ShowTopBar(true);
        confirmArea.SetActive(false);
    }

    void ShowWaitingScreen()
    {
        ShowTopBar(false);
        _waitingScreenOnlinePanel.Show();
    }

    static void ShowTopBar(bool on)
    {
        if (TopPanel.Instance) TopPanel.Instance.SceneObject.SetActive(on);
    }

    public static OnlinePanel Add(Component canvas)
    {
        var page = LobbyLook.Page(canvas, "Online");
        var cards = LobbyLook.Cards(page, cardHeight: 300f);
        ServerStatus.Add(page);
        ServerStatus.ClosedStart(page);
        var confirm = Kit.Fill(page, "Confirm", Palette.Veil).Filling();
        var card = Kit.PhotoCard(confirm, "", "", name: "Chosen race").Sized(960f, 540f).At(0.5f, 0.5f, 0f, 60f);
        var close = Kit.Button(confirm, "Back", icon: Icons.Back, name: "Close race").At(0.5f, 0.5f, -220f, -280f).AsBack();
        ServerStatus.ClosedStart(confirm).Sized(420f, Sizes.ButtonHeight).At(0.5f, 0.5f, 130f, -280f);
        confirm.SceneObject.AddComponent<Appearing>();
        confirm.Hidden();
        var waiting = WaitingScreenOnlinePanel.Add(canvas);
        return page.SceneObject.AddComponent<OnlinePanel>(p =>
        {
            (p.rootOnlineArea, p.confirmArea, p.confirmOnlineRaceButtonPrefab) = (cards.Content!, confirm.SceneObject, card);
            (p.hidePopUpButton, p._waitingScreenOnlinePanel) = (close, waiting);
        }).Hidden();
    }
}
