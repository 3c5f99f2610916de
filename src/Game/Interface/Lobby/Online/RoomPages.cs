namespace ZarnStudios;

/// <summary>
/// Panes for private rooms: creating one, the list of open ones, and the members of the player's room until the drive starts.
/// </summary>
static class RoomPages
{
    const float InputWidth = LobbyLook.SideWidth - 2f * Sizes.Margin;

    public static void AddCreate(Component area, OnlineGameSpawner matches)
    {
        var pane = Pane(area, "CREATE ROOM", out var buttons);
        Kit.Text(pane, "The city for you and up to three friends", Sizes.Body, "About", color: Palette.Muted)
            .Sized(InputWidth, 80f)
            .At(0f, 1f, Sizes.Margin, -110f);
        var name = Kit.Input(pane, "Room name", limit: 24, name: "Name")
            .Sized(InputWidth, Sizes.ButtonHeight)
            .At(0f, 1f, Sizes.Margin, -210f);
        buttons.At(0f, 1f, Sizes.Margin, -210f - Sizes.ButtonHeight - Sizes.Gap); // Directly below the input.
        var open = Kit.Button(buttons, "CREATE ROOM", ButtonStyle.Accent, name: "Open room");
        open.Calls(() => matches.RequestCreateMatch(name.Text));
        name.OnSubmitted.AddListener(_ => open.Click());
    }

    public static void AddJoin(Component area, OnlineGameSpawner matches)
    {
        var pane = Pane(area, "ROOMS", out var buttons);
        var join = Kit.Button(buttons, "JOIN ROOM", ButtonStyle.Accent, name: "Enter room").Calls(matches.RequestJoinMatch);
        join.Interactable = false;
        (matches.lobbyView, matches.matchList, matches.joinButton) = (pane.SceneObject, AddList(pane), join);
        matches.noRooms = Kit.Empty(pane, Icons.Key, "No rooms yet. Create one and others will find it here.");
        matches.toggleGroup = pane.SceneObject.AddComponent<ToggleGroup>();
    }

    public static void AddRoom(Component page, OnlineGameSpawner matches)
    {
        var pane = Pane(page, "PLAYERS", out var buttons);
        matches.roomGUI = pane.SceneObject.AddComponent<RoomGUI>(room =>
        {
            room.playerList = AddList(pane);
            room.startButton = Kit.Button(buttons, "START", ButtonStyle.Accent);
            room.readyButton = Kit.Button(buttons, "READY");
            room.cancelButton = Kit.Button(buttons, "Cancel");
            room.leaveButton = Kit.Button(buttons, "LEAVE");
        });
        matches.roomView = pane.Hidden().SceneObject;
    }

    static RectTransform AddList(Component pane) =>
        Kit.List(pane, "List").Filling(Sizes.Margin, Sizes.Margin + 110f, Sizes.Margin, 110f).Content!;

    static Image Pane(Component page, string heading, out HorizontalLayout buttons)
    {
        var pane = Kit.SidePane(page, LobbyLook.SideWidth);
        Kit.Heading(pane, heading).At(0f, 1f, Sizes.Margin, -Sizes.Margin);
        buttons = Kit.Row(pane, "Buttons").Sized(InputWidth, Sizes.ButtonHeight).At(0f, 0f, Sizes.Margin, Sizes.Margin);
        return pane;
    }
}
