namespace ZarnStudios;

/// <summary>One running match: through it the game's requests reach the server, and its end reaches the players.</summary>
public sealed partial class MatchController : NetworkComponent
{
    const float WorldSeconds = 20f;

    public static MatchController? Instance;

    /// <summary>The first to come in, on a host the player himself.</summary>
    [Runtime]
    public NetworkIdentity? player1;

    [Runtime]
    public List<NetworkIdentity> openWorldCars = [];

    static NetworkClient Client => MatchNetworkManager.Instance!.Client;
    static OnlineGameSpawner Matches => MatchNetworkManager.Instance!.onlineGameSpawner;

    protected override void OnCreated() => Instance = this;

    protected override void OnEnabled() => Hear(Events.UIGamePlay.SpawnGPCar, SpawnGPCar);

    /// <summary>Once a stay the player of another machine asks for his car; a host's match does it itself.</summary>
    protected override async void OnStartClient()
    {
        if (IsServer || !OnlineGameSpawner.Walks(GamePlayManager.Mode))
            return;
        if (await Delay.Until(static () => EnvironmentManager.Instance is { IsDestroyed: false, gameStarted: true }, WorldSeconds, this))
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

    /// <summary>A room ends with its owner, everything else goes on without him.</summary>
    public void RequestExitGame() => Matches.RequestLeaveMatch();
}
