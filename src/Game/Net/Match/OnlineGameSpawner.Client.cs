namespace ZarnStudios;

/// <remarks>What the server tells this player.</remarks>
public sealed partial class OnlineGameSpawner
{
    /// <summary>Rooms and races as the server has last told them; the lobby lists them.</summary>
    [Runtime]
    public Dictionary<Guid, MatchInfo> openMatches = [];

    [Runtime]
    Dictionary<Guid, string> owners = [];

    /// <summary>The name of the online race's road for which the player waits.</summary>
    [Runtime]
    public string road = "";

    /// <summary>The server knows who plays here and answers what he asks for: the list of rooms is its first word.</summary>
    [Runtime]
    public bool isAccepted;

    /// <summary>The room that this player has opened, and the one that he has joined.</summary>
    [Runtime]
    public Guid localPlayerMatch,
        localJoinedMatch;

    [Runtime]
    public PlayerInfo[] roomPlayers = [];

    [Runtime]
    Guid enteredMatch;

    /// <summary>The match on a game server in which the player is, or was last; none on his own host.</summary>
    public static Guid? SharedMatch =>
        Instance.Alive() is { enteredMatch: var match } && match != default && !Network.IsServerActive ? match : null;

    /// <summary>Somebody else is in it, wherever he may be.</summary>
    public static bool HasCompany =>
        SharedMatch is not null
        && Others(static one => one.GetComponent<PlayerMatchData>() is { IsOwn: false, playfabID: not (null or "") }) > 0;

    /// <summary>Until the online race begins, when the server last told.</summary>
    [Runtime]
    public int remainingSeconds;

    internal void OnStartClient()
    {
        var client = Network.Client;
        client.OnRecord<ClientMatchMessage>(OnClientMatchMessage);
        client.OnRecord<OpenWorldAssignMessage>(assigned => Ask(ServerMatchOperation.JoinOpenWorld, assigned.matchId));
        client.OnRecord<OpenWorldCreateMessage>(created =>
        {
            Ask(ServerMatchOperation.CreateOpenWorld, created.matchId);
            Ask(ServerMatchOperation.StartOpenWorld);
        });
        client.OnRecord<MatchNetworkManager.CustomizeMessageForPlayer>(static _ => { });
        ForgetRooms();
    }

    internal void OnStopClient() => ForgetRooms();

    void ForgetRooms()
    {
        isAccepted = false;
        openMatches.Clear();
        (roomPlayers, remainingSeconds) = ([], 0);
        OnMatchEnded();
    }

    void OnClientMatchMessage(ClientMatchMessage msg)
    {
        switch (msg.clientMatchOperation)
        {
            case ClientMatchOperation.None:
                Log.Warning("Missing ClientMatchOperation");
                break;
            case ClientMatchOperation.List:
                isAccepted = true;
                openMatches = (msg.matchInfos ?? []).ToDictionary(static room => room.matchId);
                owners = (msg.playerInfos ?? []).ToDictionary(static owner => owner.matchId, static owner => owner.playerName ?? "");
                RefreshMatchList();
                if (OnlinePanel.Instance)
                    OnlinePanel.Instance.MeetOthers();
                break;
            case ClientMatchOperation.Created:
                localPlayerMatch = msg.matchId;
                ShowRoomView(msg, isOwner: true);
                break;
            case ClientMatchOperation.Joined or ClientMatchOperation.JoinedOnlineRace:
                (localPlayerMatch, localJoinedMatch) = (default, msg.matchId);
                if (openMatches.TryGetValue(msg.matchId, out var joined))
                    road = joined.matchName ?? "";
                ShowRoomView(msg, isOwner: false);
                break;
            case ClientMatchOperation.UpdateRoom:
                ShowMembers(msg);
                break;
            case ClientMatchOperation.Cancelled or ClientMatchOperation.Departed:
                OnMatchEnded();
                LeaveWorld(
                    msg.playerInfos is [var owner, ..]
                        ? new Phrase("The room's owner, {0}, has left: the room is closed.", owner.playerName ?? "")
                        : "The room was closed."
                );
                break;
            case ClientMatchOperation.Started or ClientMatchOperation.OpenWorld:
                enteredMatch = msg.matchId;
                StartOpenWorld();
                break;
            case ClientMatchOperation.ChatMessage when msg.playerInfos is null && UserInfoPanel.Instance:
                UserInfoPanel.Instance.AddNews(msg.message ?? "");
                break;
            case ClientMatchOperation.ChatMessage when msg.playerInfos is [var writer, ..] && UserInfoPanel.Instance:
                UserInfoPanel.Instance.AddMessage(writer.playerName ?? "", msg.message ?? "", $"{Game.Current.Clock.LocalNow:HH:mm}");
                break;
        }
    }

    /// <summary>Others have ended what the player was in the middle of, or what he waited for.</summary>
    internal static void LeaveWorld(Phrase reason)
    {
        if (!IsWorldRunning && !StopWaiting())
            return;
        new Nimbo.UI.PopupViewer().ShowSimplePopup(new("Sorry", reason));
        if (IsWorldRunning)
            EnvironmentManager.Instance!.LoadGarage();
    }

    /// <summary>False when he doesn't wait, or a race on his own machine is about to take the place of the server's.</summary>
    static bool StopWaiting() =>
        Instance is { IsDestroyed: false, isAccepted: true } && OnlinePanel.Instance.Alive()?.StopWaiting() == true;

    /// <summary>The garage gives way to the game world.</summary>
    public void StartOpenWorld()
    {
        // A private room is the open city with a list of guests.
        if (GamePlayManager.Mode == GamePlayManager.GameModeEnum.custom)
            GamePlayManager.Instance!.GameModeSelect(GamePlayManager.GameModeEnum.openworld);
        if (SoundManager.Instance)
            SoundManager.Instance.StartGame();
        if (GamePlayUIManager.Instance)
            GamePlayUIManager.Instance.StartGame();
        if (EnvironmentManager.Instance)
            EnvironmentManager.Instance.StartGame();
        if (CarManager.Instance)
            CarManager.Instance.StartGame();
        Events.UIGamePlay.OpenWorldStarted.Call();
    }

    void OnMatchEnded()
    {
        (localPlayerMatch, localJoinedMatch) = (default, default);
        ShowLobbyView();
    }
}
