namespace ZarnStudios;

/// <summary>The rooms of the game server, and the one that the player is in.</summary>
public static class RoomPages
{
    public static void Add(Component canvas, OnlineGameSpawner matches)
    {
        AddLobby(LobbyLook.Page(canvas, "Rooms"), matches);
        AddRoom(LobbyLook.Page(canvas, "Own room"), matches);
    }

    static void AddLobby(RectTransform page, OnlineGameSpawner matches)
    {
        var pane = Pane(page, "ROOMS", out var list, out var buttons);
        var name = Kit.Input(pane, "Name of the room", limit: 24, name: "Name")
            .Sized(LobbyLook.SideWidth - 2f * Sizes.Margin, Sizes.ButtonHeight)
            .At(0f, 0f, Sizes.Margin, Sizes.Margin + 96f);
        Kit.Button(buttons, "CREATE ROOM", ButtonStyle.Accent).Calls(() => matches.RequestCreateMatch(name.Text));
        var join = Kit.Button(buttons, "JOIN ROOM").Calls(matches.RequestJoinMatch);
        join.Interactable = false;
        (matches.lobbyView, matches.matchList, matches.joinButton) = (page.SceneObject, list, join);
        matches.toggleGroup = page.SceneObject.AddComponent<ToggleGroup>(static g => g.AllowsNone = true);
    }

    static void AddRoom(RectTransform page, OnlineGameSpawner matches)
    {
        var pane = Pane(page, "PLAYERS", out var list, out var buttons);
        matches.roomView = page.Hidden().SceneObject;
        matches.roomGUI = pane.SceneObject.AddComponent<RoomGUI>(room =>
        {
            room.playerList = list;
            room.startButton = Kit.Button(buttons, "START", ButtonStyle.Accent);
            room.readyButton = Kit.Button(buttons, "READY");
            room.cancelButton = Kit.Button(buttons, "Cancel");
            room.leaveButton = Kit.Button(buttons, "LEAVE");
        });
    }

    static Image Pane(RectTransform page, string heading, out RectTransform list, out HorizontalLayout buttons)
    {
        var pane = Kit.SidePane(page, LobbyLook.SideWidth);
        Kit.Heading(pane, heading).At(0f, 1f, Sizes.Margin, -Sizes.Margin);
        list = Kit.List(pane, "List").Filling(Sizes.Margin, Sizes.Margin + 200f, Sizes.Margin, 110f).Content!;
        buttons = Kit.Row(pane, "Buttons").Sized(LobbyLook.SideWidth - 2f * Sizes.Margin, Sizes.ButtonHeight)
            .At(0f, 0f, Sizes.Margin, Sizes.Margin);
        return pane;
    }
}
