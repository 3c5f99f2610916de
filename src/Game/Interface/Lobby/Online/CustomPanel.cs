using PanelEnum = ZarnStudios.GamePlayUIManager.PanelEnum;

namespace ZarnStudios;

/// <summary>The page to create a private room, or to join somebody else's.</summary>
public sealed class CustomPanel : UISubPanel
{
    [Authored]
    public Button createRoomButton = null!;

    [Authored]
    public Button joinRoomButton = null!;

    [Authored]
    public SceneObject lobbyPanel = null!;

    [Authored]
    public SceneObject joinPanel = null!;

    [Authored]
    public SceneObject choices = null!;

    protected override void OnEnabled()
    {
        Hear(createRoomButton.OnClick, ShowLobbyPanel);
        Hear(joinRoomButton.OnClick, ShowJoinPanel);
        Hear(Events.UILobby.BackCustomCreateButtonClicked, BackToChoices);
        Hear(Events.UILobby.BackCustomJoinButtonClicked, BackToChoices);
    }

    /// <summary>Adds the pages that show rooms. They need the match system, which doesn't exist yet when this page is built.</summary>
    protected override void OnStart()
    {
        if (OnlineGameSpawner.Instance.Alive() is not { } matches)
            return;
        RoomPages.AddCreate(lobbyPanel.Transform, matches);
        RoomPages.AddJoin(joinPanel.Transform, matches);
        RoomPages.AddRoom(this, matches);
        matches.RefreshMatchList();
    }

    public void ShowLobbyPanel() => Open(lobbyPanel, PanelEnum.CustomCreate, Events.UILobby.CustomCreatePanelShowed);

    public void ShowJoinPanel() => Open(joinPanel, PanelEnum.CustomJoin, Events.UILobby.CustomJoinPanelShowed);

    void Open(SceneObject area, PanelEnum value, Event opened)
    {
        HideAreas();
        choices.SetActive(false);
        opened.Call();
        area.SetActive(true);
        GamePlayUIManager.panelEnum = value;
    }

    void BackToChoices()
    {
        HideAreas();
        GamePlayUIManager.panelEnum = PanelEnum.Custom;
        Events.UILobby.CustomPanelShowed.Call();
    }

    public void HideAreas()
    {
        lobbyPanel.SetActive(false);
        joinPanel.SetActive(false);
        choices.SetActive(true);
    }

    public static CustomPanel Add(Component canvas)
    {
        var page = LobbyLook.Page(canvas, "Custom");
        var choices = Kit.Area(page, "Choices").Filling();
        var cards = LobbyLook.Cards(choices, cardHeight: 420f).Content!;
        var create = Kit.PhotoCard(cards, "custom-create", "CREATE ROOM", "The city for you and up to three friends");
        var join = Kit.PhotoCard(cards, "custom-join", "JOIN ROOM", "Join a friend's room");
        var (createArea, joinArea) = (AddArea("Create room area"), AddArea("Join room area"));
        return page
            .SceneObject.AddComponent<CustomPanel>(p =>
            {
                p.createRoomButton = create.Button;
                p.joinRoomButton = join.Button;
                p.choices = choices.SceneObject;
                p.lobbyPanel = createArea.SceneObject;
                p.joinPanel = joinArea.SceneObject;
            })
            .Hidden();

        RectTransform AddArea(string name)
        {
            var area = Kit.Area(page, name).Filling();
            ServerStatus.Add(area, "Can't reach a game server");
            return area.Hidden();
        }
    }
}
