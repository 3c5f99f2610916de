namespace ZarnStudios;

/// <remarks>What the lobby's online pages ask for. Without a room there is nothing to ask.</remarks>
public sealed partial class OnlineGameSpawner
{
    /// <summary>The room that is chosen in the lobby's list.</summary>
    [Runtime]
    public Guid selectedMatch;

    Guid OwnRoom => localPlayerMatch != Guid.Empty ? localPlayerMatch : localJoinedMatch;

    /// <summary>An empty name gets a number; the room's world opens at once.</summary>
    public async void RequestCreateMatch(string name)
    {
        if (!isAccepted)
        {
            var connecting = ConnectServer();
            var own = way;
            if (!await connecting)
            {
                if (own == way)
                    new Nimbo.UI.PopupViewer().ShowSimplePopup(new("Sorry", "No game server can be reached"));
                return;
            }
        }
        Ask(ServerMatchOperation.Create, name: name);
        Ask(ServerMatchOperation.Start);
    }

    /// <summary>On that road, or on the one that follows from a match that was found.</summary>
    public async void RequestCreateRaceMatch(string road, Guid foundMatch)
    {
        GamePlayManager.Instance.Alive()?.GameModeSelect(GamePlayManager.GameModeEnum.onlineRace);
        this.road = road;
        Events.UILobby.OnlineWaitingPanelShow.Call();
        if (!isAccepted)
        {
            var connecting = ConnectServer();
            var own = way;
            if (!await connecting && (own != way || !await StartOwnHost()))
                return;
        }
        Ask(ServerMatchOperation.CreateOnlineRace, foundMatch, road);
    }

    /// <summary>The player doesn't wait any longer.</summary>
    public void RequestLeaveRace()
    {
        if (isAccepted && !Network.IsServerActive)
            Ask(ServerMatchOperation.Leave);
        else
            LeaveServer();
    }

    /// <summary>A race on that road which waits for others and has a place left; empty when there is none.</summary>
    public Guid WaitingOn(string road) =>
        openMatches
            .Values.FirstOrDefault(one => one.startDelaySeconds > 0 && one.matchName == road && one.players < one.maxPlayers)
            .matchId;

    public void SelectMatch(Guid match)
    {
        selectedMatch = openMatches.ContainsKey(match) ? match : Guid.Empty;
        if (joinButton)
            joinButton.Interactable = CanJoin;
    }

    /// <summary>The chosen room has a place left.</summary>
    public bool CanJoin => openMatches.TryGetValue(selectedMatch, out var room) && room.players < room.maxPlayers;

    public void RequestJoinMatch()
    {
        if (CanJoin)
            Ask(ServerMatchOperation.Join, selectedMatch);
    }

    public void RequestJoinOnlineRaceMatch()
    {
        if (!CanJoin)
            return;
        Events.UILobby.OnlineWaitingPanelShow.Call();
        Ask(ServerMatchOperation.JoinOnlineRace, selectedMatch);
    }

    public void RequestReadyChange() => AskAbout(OwnRoom, ServerMatchOperation.Ready);

    public void RequestStartMatch() => AskAbout(localPlayerMatch, ServerMatchOperation.Start);

    public void RequestStartOnlineRaceMatch() => AskAbout(localPlayerMatch, ServerMatchOperation.StartOnlineRace);

    public void RequestCancelMatch() => AskAbout(localPlayerMatch, ServerMatchOperation.Cancel);

    public void RequestLeaveMatch() => Ask(ServerMatchOperation.Leave);

    static void AskAbout(Guid match, ServerMatchOperation operation)
    {
        if (match != Guid.Empty)
            Ask(operation, match);
    }
}
