namespace ZarnStudios;

/// <remarks>Requests from the lobby's online pages. Requests about a room are ignored while there is none.</remarks>
public sealed partial class OnlineGameSpawner
{
    /// <summary>Time between two attempts to reach the game server for a match that has been found.</summary>
    const int RetryMilliseconds = 1000;

    /// <summary>Room selected in the lobby's list.</summary>
    [Runtime]
    public Guid selectedMatch;

    Guid OwnRoom => localPlayerMatch != Guid.Empty ? localPlayerMatch : localJoinedMatch;

    /// <summary>Creates a room and opens its world at once. A room without a name gets a number.</summary>
    public async void RequestCreateMatch(string name)
    {
        if (!isAccepted)
        {
            var page = GamePlayUIManager.panelEnum;
            var connecting = Connect();
            var own = attempt;
            var isConnected = await connecting;
            if (page != GamePlayUIManager.panelEnum)
                return; // The player no longer wants a room.
            if (!isConnected)
            {
                if (own == attempt)
                    new Nimbo.UI.PopupViewer().ShowSimplePopup(new("Sorry", "Can't reach a game server."));
                return;
            }
        }
        Ask(ServerMatchOperation.Create, name: name);
        Ask(ServerMatchOperation.Start);
    }

    /// <summary>Enters an online race on this road, or on the road of the match that matchmaking has found.</summary>
    public async void RequestCreateRaceMatch(string road, Guid foundMatch)
    {
        GamePlayManager.Instance.Alive()?.GameModeSelect(GamePlayManager.GameModeEnum.onlineRace);
        this.road = road;
        Events.UILobby.OnlineWaitingPanelShow.Call();
        // Matched players wait for each other for StartDelay seconds, so keep trying to connect until then.
        var giveUp = Time.UnscaledNow + (foundMatch == Guid.Empty ? 0f : MatchServer.StartDelay);
        while (!isAccepted)
        {
            var connecting = Connect();
            var own = attempt;
            if (await connecting)
                break;
            if (own != attempt)
                return;
            if (HasServer && Time.UnscaledNow < giveUp)
            {
                // A server that refuses the player does so at once.
                await Delay.Milliseconds(RetryMilliseconds, this);
                if (own != attempt)
                    return;
                continue;
            }
            if (!await StartOwnHost())
                return;
        }
        Ask(ServerMatchOperation.CreateOnlineRace, foundMatch, road);
    }

    /// <summary>Stops waiting for an online race.</summary>
    public void RequestLeaveRace()
    {
        if (!isAccepted || Network.IsServerActive)
        {
            LeaveServer();
            return;
        }
        pendingDepartures++;
        Ask(ServerMatchOperation.Leave);
        OnMatchEnded();
    }

    /// <summary>Returns a race on this road that waits for players and has a free place, or an empty ID if there is none.</summary>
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

    /// <summary>Whether the selected room has a free place.</summary>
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
