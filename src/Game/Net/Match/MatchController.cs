namespace ZarnStudios;

/// <summary>One running match: through it the game's requests reach the server, and its end reaches the players.</summary>
public sealed partial class MatchController : NetworkComponent
{
    public static MatchController? Instance;

    [Runtime] public NetworkIdentity? player1, player2, startingPlayer;
    [Synced] public NetworkIdentity? currentPlayer { get; set => Set(ref field, value, bit: 1); }
    [Runtime] public List<NetworkIdentity> openWorldPlayers = [], openWorldCars = [];

    static NetworkClient Client => MatchNetworkManager.Instance!.Client;
    static OnlineGameSpawner Matches => MatchNetworkManager.Instance!.onlineGameSpawner;

    protected override void OnCreated() => Instance = this;

    protected override void OnEnabled()
    {
        Hear(Events.UIGamePlay.SpawnGPCar, SpawnGPCar);
        Hear(Events.UIGamePlay.SpawnClothes, SpawnClothes);
    }

    public void SpawnGPCar(string carItemID) => Client.Send(new ServerMatchMessage
    {
        serverMatchOperation = ServerMatchOperation.SpawnCar,
        matchId = Identity.MatchId,
        carItemID = carItemID,
    });

    public void SpawnClothes(uint netId)
    {
        if (GamePlayManager.Mode == GamePlayManager.GameModeEnum.race) return;
        Client.Send(new ServerMatchMessage { serverMatchOperation = ServerMatchOperation.SpawnClothes, matchId = Identity.MatchId });
    }

    public void CmdDoChatMessage(string text) =>
        Client.Send(new ServerMatchMessage { serverMatchOperation = ServerMatchOperation.ChatMessage, roomName = text });

    /// <summary>The first one counts as the match's owner.</summary>
    internal void Add(NetworkIdentity player)
    {
        if (player1) player2 = player;
        else startingPlayer = currentPlayer = player1 = player;
        openWorldPlayers.Add(player);
    }

    // ---- The end ----

    public void RequestExitGame() => CmdRequestExitGame();

    [Command(IsForAll = true)]
    public void CmdRequestExitGame()
    {
        if (ToServer()) return;
        ServerEndMatch(null);
    }

    [ClientCall]
    public void RpcExitGame()
    {
        if (ToClients()) return;
        Matches.OnMatchEnded();
    }

    /// <summary>One of its players is gone: with one of the first two the match ends for all.</summary>
    public void OnPlayerDisconnect(NetworkConnection gone)
    {
        if (gone.Player && (gone.Player == player1 || gone.Player == player2)) ServerEndMatch(gone);
    }

    /// <summary>All who are left return to the lobby.</summary>
    async void ServerEndMatch(NetworkConnection? gone)
    {
        RpcExitGame();
        await Delay.Milliseconds(100, this);
        Matches.ReturnToLobby(Identity.MatchId, gone);
        MatchNetworkManager.Instance!.Server.Destroy(SceneObject);
    }
}
