using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>
/// The player's side of the match system: takes the player from the lobby into a match and back, and shows what the
/// <see cref="MatchServer"/> reports.
/// </summary>
[CallOrder(-1)]
public sealed partial class OnlineGameSpawner : Component
{
    /// <summary>ID of the career's match. The IDs of rooms are derived from it.</summary>
    public static readonly Guid StoryWorld = new("11111111-1111-1111-1111-111111111111");

    public static OnlineGameSpawner? Instance;

    static MatchNetworkManager Network => MatchNetworkManager.Instance!;

    protected override void OnCreated() => Instance = this;

    protected override void OnEnabled()
    {
        HearLobby();
        OfferFigures();
    }

    void OfferFigures()
    {
        var figures = Game.Current.NamedValues;
        figures.Offer("networkObjects", this, static () => Network.Server.Spawned.Count);
        figures.Offer("connected", this, () => isAccepted ? 1 : 0);
        figures.Offer("rooms", this, () => openMatches.Count);
        figures.Offer("roomPlayers", this, () => openMatches.Values.FirstOrDefault().players);
        figures.Offer("isDriving", this, static () => IsDriving ? 1 : 0);
        figures.Offer("speedKmh", this, static () => OwnCar?.Stats.currentSpeed ?? 0f);
        figures.Offer("progress", this, static () => OwnCar?.GetComponent<RaceCarProgress>()?.totalProgress ?? 0f);
        figures.Offer("arrived", this, static () =>
            OwnCar is { } car && NetworkOnlineRaceManager.Instance.Alive()?.HasArrived(car.Transform) == true ? 1 : 0
        );
        figures.Offer("serverSeconds", this, static () => Network.Client.ServerNow);
        figures.Offer("othersDriving", this, static () =>
            Others(static one => one.GetComponent<TankAuthority>() is { isControlled: true })
        );
        figures.Offer("othersLost", this, static () =>
            Others(static one =>
                one.GetComponent<TankAuthority>() is { isControlled: true } && one.GetComponent<NetworkTransform>() is { IsLost: true }
            )
        );
        figures.Offer("othersOnFoot", this, static () => Others(static one => one.GetComponent<Player>() is { IsChangingSeat: false }));
        figures.Offer("rivalsDriven", this, static () => RaceModeManager.Instance.Alive()?.raceCars.Count(static car => car) ?? 0);
        figures.Offer("raceCars", this, static () => RaceModeManager.Instance.Alive()?.spawnedRaceCars.Count ?? 0);
    }

    static int Others(Func<NetworkIdentity, bool> isSo) =>
        Network.Client.Spawned.Values.Count(one => one && !one.IsOwned && one.SceneObject.ActiveInHierarchy && isSo(one));

    static Vehicle? OwnCar =>
        Network
            .Client.Spawned.Values.FirstOrDefault(static one => one is { IsDestroyed: false, IsLocalPlayer: true })
            ?.GetComponent<Vehicle>();
    static bool IsDriving => OwnCar is { Enabled: true, raceCountDownCompleted: true };

    /// <summary>Whether players can be on foot in this mode.</summary>
    internal static bool Walks(GamePlayManager.GameModeEnum mode) =>
        mode
            is GamePlayManager.GameModeEnum.openworld
                or GamePlayManager.GameModeEnum.story
                or GamePlayManager.GameModeEnum.custom
                or GamePlayManager.GameModeEnum.onlineRoom;

    /// <summary>Returns the ID of the room with this number.</summary>
    public static Guid GenerateMatchId(Guid baseId, int number) =>
        new(MD5.HashData(Encoding.UTF8.GetBytes(string.Create(CultureInfo.InvariantCulture, $"{baseId}_{number}"))));
}
