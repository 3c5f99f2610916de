using Nimbo;

namespace ZarnStudios;

/// <remarks>The lobby's room pages, if it has any.</remarks>
public sealed partial class OnlineGameSpawner
{
    /// <summary>Shows the list of rooms.</summary>
    public SceneObject? lobbyView;

    /// <summary>Shows the room that the player is in.</summary>
    public SceneObject? roomView;

    public RectTransform? matchList;

    /// <summary>Shown instead of an empty list.</summary>
    public TextLabel? noRooms;

    public ToggleGroup? toggleGroup;
    public Button? joinButton;
    public RoomGUI? roomGUI;

    /// <summary>Lists all rooms and keeps the selection. Online races have a page of their own.</summary>
    public void RefreshMatchList()
    {
        if (!matchList || !toggleGroup)
            return;
        TransformUtils.Clear(matchList);
        var chosen = selectedMatch;
        var rooms = openMatches.Values.Where(static room => room.startDelaySeconds == 0).ToArray();
        if (noRooms)
            noRooms.SceneObject.SetActive(rooms.Length == 0);
        foreach (var info in rooms)
        {
            var row = MatchGUI.Add(matchList, toggleGroup);
            row.SetMatchInfo(info, owners.GetValueOrDefault(info.matchId, ""));
            row.toggleButton.SetSilently(info.matchId == chosen);
        }
        SelectMatch(chosen);
    }

    void ShowLobbyView()
    {
        if (roomView)
            roomView.SetActive(false);
        if (lobbyView)
            lobbyView.SetActive(true);
    }

    void ShowRoomView(ClientMatchMessage room, bool isOwner)
    {
        if (lobbyView)
            lobbyView.SetActive(false);
        if (roomView)
            roomView.SetActive(true);
        if (roomGUI)
            roomGUI.SetOwner(isOwner);
        ShowMembers(room);
    }

    void ShowMembers(ClientMatchMessage room)
    {
        roomPlayers = room.playerInfos ?? [];
        remainingSeconds = room.remainingTime;
        if (roomGUI)
            roomGUI.RefreshRoomPlayers(roomPlayers);
        if (OnlinePanel.Instance.Alive() is not { } online)
            return;
        online._waitingScreenOnlinePanel.RefreshWaitingPlayers(
            [
                .. roomPlayers.Select(static player => new WaitingScreenOnlinePanel.PlayerInfoLocal(
                    player.playerIndex,
                    player.playfabId ?? "",
                    player.playerName ?? "",
                    player.ready,
                    player.matchId
                )),
            ],
            remainingSeconds
        );
    }
}
