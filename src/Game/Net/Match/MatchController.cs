namespace ZarnStudios;

/// <summary>A running match. It passes the game's requests to the server.</summary>
public sealed partial class MatchController : NetworkComponent
{
    public static MatchController? Instance;

    /// <summary>The player who joined first. On a host, this is the host's own player.</summary>
    [Runtime]
    public NetworkIdentity? player1;

    [Runtime]
    public List<NetworkIdentity> openWorldCars = [];

    static NetworkClient Client => MatchNetworkManager.Instance!.Client;
    static OnlineGameSpawner Matches => MatchNetworkManager.Instance!.onlineGameSpawner;

    protected override void OnCreated() => Instance = this;

    protected override void OnEnabled() => Hear(Events.UIGamePlay.SpawnGPCar, SpawnGPCar);

    /// <summary>
    /// Requests the player's car from the game server once the world is running. On a host, the match server makes the request.
    /// </summary>
    protected override async void OnStartClient()
    {
        if (IsServer || !OnlineGameSpawner.Walks(GamePlayManager.Mode))
            return;
        await Delay.Until(
            static () => EnvironmentManager.Instance is { IsDestroyed: false, gameStarted: true },
            float.PositiveInfinity,
            this
        );
        Events.UIGamePlay.SpawnGPCar.Call(CarManager.Instance.Alive()?.GetCurrentStoryCarItemID() ?? "");
    }

    public void SpawnGPCar(string carItemID) =>
        Client.Send(
            new ServerMatchMessage
            {
                serverMatchOperation = ServerMatchOperation.SpawnCar,
                matchId = Identity.MatchId,
                carItemID = carItemID,
            }
        );

    public void CmdDoChatMessage(string text) =>
        Client.Send(new ServerMatchMessage { serverMatchOperation = ServerMatchOperation.ChatMessage, roomName = text });

    /// <summary>Leaves the match. A room ends when its owner leaves; any other match continues.</summary>
    public void RequestExitGame() => Matches.RequestLeaveMatch();
}
