using PanelEnum = ZarnStudios.GamePlayUIManager.PanelEnum;

namespace ZarnStudios;

/// <summary>A room of one's own, or that of friends.</summary>
public sealed class CustomPanel : UISubPanel
{
    [Authored] public Button createRoomButton = null!, joinRoomButton = null!;
    [Authored] public SceneObject lobbyPanel = null!, joinPanel = null!, choices = null!;
    [Authored] public RectTransform places = null!;

    protected override void OnEnabled()
    {
        Hear(createRoomButton.OnClick, ShowLobbyPanel);
        Hear(joinRoomButton.OnClick, ShowJoinPanel);
        Hear(Events.UILobby.BackCustomCreateButtonClicked, BackToChoices);
        Hear(Events.UILobby.BackCustomJoinButtonClicked, BackToChoices);
    }

    public void ShowLobbyPanel()
    {
        ListPlaces();
        Open(lobbyPanel, PanelEnum.CustomCreate, Events.UILobby.CustomCreatePanelShowed);
    }

    public void ShowJoinPanel() => Open(joinPanel, PanelEnum.CustomJoin, Events.UILobby.CustomJoinPanelShowed);

    void Open(SceneObject area, PanelEnum value, Event opened)
    {
        HideAreas();
        choices.SetActive(false);
        opened.Call();
        area.SetActive(true);
        GamePlayUIManager.panelEnum = value;
    }

    /// <summary>Those of the career, too.</summary>
    void ListPlaces()
    {
        if (places.ChildCount > 0) return;
        var races = RaceModeManager.Instance.Alive()?.raceButtonArray ?? [];
        for (var i = 0; i < races.Length; i += CareerRacingPanel.Difficulties)
            Kit.PhotoCard(places, CareerRacingButton.PhotoOf(races[i].racePrefabArray!.Name),
                races[i].racePrefabArray!.raceClass.raceNameSTR);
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
        var create = Kit.PhotoCard(cards, "custom-create", "CREATE ROOM", "You choose the place and invite friends");
        var join = Kit.PhotoCard(cards, "custom-join", "JOIN ROOM", "Enter the number that a friend gave you");
        return page.SceneObject.AddComponent<CustomPanel>(p =>
        {
            (p.createRoomButton, p.joinRoomButton, p.choices) = (create.Button, join.Button, choices.SceneObject);
            (p.lobbyPanel, p.places) = (AddArea("Create room area", out var createCards), createCards);
            p.joinPanel = AddArea("Join room area", out var joinCards);
            Kit.PhotoCard(joinCards, "custom-join", "Room number", "Rooms open with online play.");
        }).Hidden();

        SceneObject AddArea(string name, out RectTransform cards)
        {
            var all = Kit.Area(page, name).Filling();
            cards = LobbyLook.Cards(all, cardHeight: 300f).Content!;
            ServerStatus.Add(all);
            ServerStatus.ClosedStart(all);
            return all.Hidden().SceneObject;
        }
    }
}
