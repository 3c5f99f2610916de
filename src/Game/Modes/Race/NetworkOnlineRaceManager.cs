using System.Numerics;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>
/// An online race, on the match's object: the server says on which road it is, when all cars are let go and who came in when.
/// This half is what each player's game does of it.
/// </summary>
public sealed partial class NetworkOnlineRaceManager : NetworkComponent
{
    /// <summary>Seconds that the shots over the grid take, to the moment when the cars are let go.</summary>
    const float ShotsSeconds = 3.8f;
    const float GroundSeconds = 20f;

    public static NetworkOnlineRaceManager? Instance;

    /// <summary>The online race's road; empty in every other match.</summary>
    [Synced]
    public string? road
    {
        get;
        private set => Set(ref field, value, bit: 1);
    }

    /// <summary>All cars stand on the grid.</summary>
    [Synced]
    public bool isGridFull
    {
        get;
        private set => Set(ref field, value, bit: 2);
    }

    /// <summary>When the cars are let go, on the server's clock, seconds; 0 until it is known.</summary>
    [Synced]
    public double startsAt
    {
        get;
        private set => Set(ref field, value, bit: 4);
    }

    /// <summary>Who has come in, the winner first.</summary>
    [Synced(Hook = nameof(OnArrived))]
    public Arrived[]? arrivals
    {
        get;
        private set => Set(ref field, value, bit: 8);
    }

    public struct Arrived
    {
        /// <summary>His car's number in the network.</summary>
        public uint netId;

        /// <summary>Race time.</summary>
        public float seconds;
    }

    /// <summary>The player's car, the others or their machines aren't ready yet: he may still leave without having raced.</summary>
    [Runtime]
    public bool IsGathering { get; private set; }

    static NetworkClient Client => MatchNetworkManager.Instance!.Client;

    float SecondsToStart => startsAt == 0.0 ? float.PositiveInfinity : (float)(startsAt - Client.ServerNow);

    protected override void OnStartClient()
    {
        if (string.IsNullOrEmpty(road))
            return;
        Instance = this;
        TakePart();
    }

    /// <summary>From the first look at the place to the moment when the camera flies over the grid.</summary>
    async void TakePart()
    {
        if (OnlineRaceManager.Instance.Alive() is not { } roads || RaceModeManager.Instance.Alive() is not { } races)
            return;
        roads.Chosen = OnlineRaceManager.Find(road);
        Events.UIGamePlay.RaceCameraInitialize.Call();
        if (races.racePrefab.Alive()?.raceClass is not { } race)
        {
            GiveUp(); // The server knows more roads than this game.
            return;
        }
        IsGathering = true;
        Events.UIGamePlay.SpawnGPCar.Call(CarManager.Instance.Alive()?.GetCurrentStoryCarItemID() ?? "");

        if (
            !await Delay.Until(() => isGridFull && OwnCar() is not null, LongestGathering + GroundSeconds, this)
            || OwnCar() is not { } own
            || !await Delay.Until(() => PlaceKeeper.HasGround(own.Transform), GroundSeconds, this)
        )
        {
            GiveUp();
            return;
        }
        if (PlaceKeeper.Instance.Alive() is { } places)
            await places.Fill(this);
        Gather(races, own);
        foreach (var racer in Racers().Where(static one => one.IsSimulatedHere))
            racer.LetStand(race);
        Events.GamePlay.RacingColliderEnabled.Call();
        Events.UIGamePlay.RaceCameraInitialized.Call(own.Transform);
        CmdReady();

        if (!await Delay.Until(() => SecondsToStart <= ShotsSeconds, LongestGathering + GroundSeconds, this))
        {
            GiveUp();
            return;
        }
        IsGathering = false;
        races.SecondsToStart = () => SecondsToStart;
        races.SecondsRaced = IsServer ? null : () => MathF.Max(-SecondsToStart, 0f);
        Events.UIGamePlay.RaceCountDownStarted.Call();
    }

    void GiveUp()
    {
        IsGathering = false;
        new Nimbo.UI.PopupViewer().ShowSimplePopup(new("Sorry", "This race can't be started just now."));
        if (EnvironmentManager.Instance)
            EnvironmentManager.Instance.LoadGarage();
    }

    static IEnumerable<OnlineRacer> Racers() =>
        Client
            .Spawned.Values.Where(static one => one)
            .Select(static one => one.GetComponent<OnlineRacer>())
            .OfType<OnlineRacer>()
            .Where(static racer => racer.place > 0);

    static OnlineRacer? OwnCar() => Racers().FirstOrDefault(static racer => racer.IsLocalPlayer);

    /// <summary>As in the career the player's car comes last, on each player's screen his own.</summary>
    static void Gather(RaceModeManager races, OnlineRacer own)
    {
        var others = Racers().Where(racer => racer != own).OrderBy(static racer => racer.place).Select(static racer => racer.Describe());
        races.spawnedRaceCars = [.. others.Take(RaceModeManager.PlayerSlot)];
        while (races.spawnedRaceCars.Count < RaceModeManager.PlayerSlot)
            races.spawnedRaceCars.Add(new()); // Somebody has left already.
        races.spawnedRaceCars.Add(own.Describe());
        (races.carGO, races.raceCars) = (
            own.SceneObject,
            [.. Racers().Where(static racer => racer is { IsSimulatedHere: true, isRival: true }).Select(static racer => racer.SceneObject)]
        );
    }

    // ---- Who has come in ----

    /// <summary>The server has given the car its place.</summary>
    public bool HasArrived(Transform car) => Array.Exists(arrivals ?? [], one => one.netId == car.GetComponent<NetworkIdentity>()?.NetId);

    void OnArrived(Arrived[]? old, Arrived[]? now)
    {
        foreach (var one in now ?? [])
        {
            if (!Client.Spawned.TryGetValue(one.netId, out var car) || !car || car.GetComponent<RaceCarProgress>() is not { } progress)
                continue;
            if (old is null || !Array.Exists(old, known => known.netId == one.netId))
                Log.Info($"Arrived: {car.GetComponent<PlayerMatchData>()?.playerName} {RaceModeManager.FormatTime(one.seconds)}");
            (progress.currentTime, car.GetComponent<CarProperties>()!._carData.finished) = (one.seconds, true);
        }
        if (RaceModeManager.Instance.Alive() is { Results.Count: > 0 } races)
            races.TakeResults();
    }
}
