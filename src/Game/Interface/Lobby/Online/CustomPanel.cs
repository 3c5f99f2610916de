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
            Kit.ListRow(places, races[i].racePrefabArray!.raceClass.raceNameSTR, icon: Icons.Flag);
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
        var create = Kit.PhotoCard(cards, "custom-create", "CREATE ROOM", "You choose the place, friends join by its number");
        var join = Kit.PhotoCard(cards, "custom-join", "JOIN ROOM", "Enter the number that a friend gave you");
        return page.SceneObject.AddComponent<CustomPanel>(p =>
        {
            (p.createRoomButton, p.joinRoomButton, p.choices) = (create.Button, join.Button, choices.SceneObject);
            var rows = Kit.List(AddArea("Create room area", "Places", out var createArea), "Places").Sized(0f, 600f);
            (p.lobbyPanel, p.places) = (createArea, rows.Content!);
            Kit.Caption(AddArea("Join room area", "Room number", out var joinArea), "Rooms open with online play.");
            p.joinPanel = joinArea;
        }).Hidden();

        Component AddArea(string name, string heading, out SceneObject area)
        {
            var all = Kit.Area(page, name).Filling();
            var rows = Kit.Column(Kit.SidePane(all, LobbyLook.SideWidth), "Rows").FillingAll(Sizes.Margin);
            Kit.Heading(rows, heading);
            ServerStatus.Add(all);
            ServerStatus.ClosedStart(all);
            area = all.Hidden().SceneObject;
            return rows;
        }
    }
}
