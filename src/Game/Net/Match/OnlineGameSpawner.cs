using System.Numerics;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>
/// The match system. As a server it knows all matches and brings players, cars and clothes into them; as a client it
/// takes the player from the lobby into a match and back. The career does both in the same program.
/// </summary>
[CallOrder(-1)]
public sealed partial class OnlineGameSpawner : Component
{
    /// <summary>The career's match, and what rooms' ids are made from.</summary>
    public static readonly Guid StoryWorld = new("11111111-1111-1111-1111-111111111111");

    public static OnlineGameSpawner? Instance;

    [Runtime] public List<MatchController> matchControllerList = [];

    static MatchNetworkManager Network => MatchNetworkManager.Instance!;

    protected override void OnCreated() => Instance = this;

    protected override void OnEnabled()
    {
        HearLobby();
        OfferFigures();
    }

    void OfferFigures()
    {
        var figures = Game.Current.Figures;
        figures.Offer("networkObjects", this, static () => Network.Server.Spawned.Count);
        figures.Offer("connected", this, () => isAccepted ? 1 : 0);
        figures.Offer("rooms", this, () => openMatches.Count);
        figures.Offer("roomPlayers", this, () => openMatches.Values.FirstOrDefault().players);
        figures.Offer("isDriving", this, static () => IsDriving ? 1 : 0);
        figures.Offer("speedKmh", this, static () => OwnCar?.Stats.currentSpeed ?? 0f);
        figures.Offer("progress", this, static () => OwnCar?.GetComponent<RaceCarProgress>()?.totalProgress ?? 0f);
        figures.Offer("serverSeconds", this, static () => Network.Client.ServerNow);
        figures.Offer("othersDriving", this, static () => Others(static one => one.GetComponent<TankAuthority>() is { isControlled: true }));
        figures.Offer("othersOnFoot", this, static () => Others(static one => one.GetComponent<Player>() is { IsChangingSeat: false }));
        figures.Offer("rivalsDriven", this, static () => RaceModeManager.Instance.Alive()?.raceCars.Count(static car => car) ?? 0);
        figures.Offer("raceCars", this, static () => RaceModeManager.Instance.Alive()?.spawnedRaceCars.Count ?? 0);
    }

    static int Others(Func<NetworkIdentity, bool> isSo) =>
        Network.Client.Spawned.Values.Count(one => one && !one.IsOwned && one.SceneObject.ActiveInHierarchy && isSo(one));

    static Vehicle? OwnCar => Network.Client.Spawned.Values.FirstOrDefault(static one => one is { IsDestroyed: false, IsLocalPlayer: true })
        ?.GetComponent<Vehicle>();
    static bool IsDriving => Vehicle.raceCountDownCompleted && OwnCar is { Enabled: true };

    /// <summary>What a player is while he doesn't drive: a figure on foot, or in races and parking nothing that is seen.</summary>
    internal SceneObject MakePlayer(NetworkConnection client, Guid match, bool walks, Vector3 position, Quaternion rotation)
    {
        var look = Network.LookOf(client);
        var template = walks ? NetworkTemplates.WalkerFor(look) : NetworkTemplates.Player;
        var player = SceneObject.Instantiate(Game.Current.Assets.Load<SceneObject>(template)!, position, rotation);
        player.GetComponent<Player>().Alive()?.Become(Network.GetName(client), look);
        player.Name = $"Player [connId={client.Id}]";
        player.GetComponent<NetworkIdentity>()!.MatchId = match;
        var data = player.GetComponent<PlayerMatchData>()!;
        data.SetPlayfabID(Network.GetPlayfabID(client));
        data.SetPlayerName(Network.GetName(client));
        return player;
    }
}
