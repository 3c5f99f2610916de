using System.Numerics;
using Rigwork.AI;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>A car's part in an online race. Whoever drives it, or lets the computer drive it, says when it has crossed the line.</summary>
public sealed partial class OnlineRacer : NetworkComponent
{
    const float RoundsToMetresASecond = MathF.Tau / 60f;

    /// <summary>On the grid, from 1 at its back; 0 outside an online race.</summary>
    [Synced]
    public int place
    {
        get;
        private set => Set(ref field, value, bit: 1);
    }

    [Synced]
    public bool isRival
    {
        get;
        private set => Set(ref field, value, bit: 2);
    }

    /// <summary>From 1; 0 for who races for himself.</summary>
    [Synced]
    public int team
    {
        get;
        private set => Set(ref field, value, bit: 4);
    }

    /// <summary>Null for who races for himself.</summary>
    public Color? TeamColor => team > 0 ? Nimbo.UI.MatchmakingTeamLayer.ColorOf(team - 1) : null;

    [Runtime]
    bool isReported;

    /// <summary>On a server for players of other machines.</summary>
    [Runtime]
    internal DrivenRoad? Driven { get; set; }

    static RaceModeManager? Races => RaceModeManager.Instance.Alive();

    /// <summary>On the server.</summary>
    internal void Enter(int place, bool isRival, int team) => (this.place, this.isRival, this.team) = (place, isRival, team);

    /// <summary>The driver as the pages of the race tell of him.</summary>
    internal RaceModeManager.SpawnedCarClass Describe() =>
        new()
        {
            spawnedRaceCars = Transform,
            netId = Identity.NetId,
            TeamColor = TeamColor,
            vehiclesClass = new()
            {
                aiName = GetComponent<PlayerMatchData>()?.playerName ?? "",
                aiSpriteID = -1,
                aiPP = GetComponent<CarProperties>()?._carData.ppBase.ToString(System.Globalization.CultureInfo.InvariantCulture) ?? "",
            },
        };

    /// <summary>Its driver in this game gets ready; his handbrake holds the car.</summary>
    internal void LetStand(RacePrefab.RaceClass race)
    {
        var car = GetComponent<Vehicle>()!;
        (car.inRace, car.Enabled, car.raceCountDownCompleted) = (true, false, false);
        if (isRival)
            RaceDrivers.SeatRival(race, race.otherVehicles[place - 1 - 1], car);
        else
            CoDriver.Seat(car, race.aiPath, race.aiPathLeft, race.aiPathRight);
        GetComponent<RigidBody>()!.IsKinematic = false;
    }

    /// <summary>The game that let the computer drive it has gone: it drives on here, as fast as it was.</summary>
    protected override void OnStartAuthority()
    {
        if (!isRival || Races is not { carGO: { IsDestroyed: false }, racePrefab: { IsDestroyed: false } prefab } races)
            return;
        LetStand(prefab.raceClass);
        races.raceCars.Add(SceneObject);
        if (races.carGO.GetComponent<Vehicle>() is { raceCountDownCompleted: false })
            return;
        var car = GetComponent<Vehicle>()!;
        if (GetComponent<VehicleAIPathFollower>() is { } driver)
            driver.Enabled = true;
        RacePrefab.Drive(car);
        if (GetComponent<NetworkCar>() is { } seen && car.Wheels is [{ Instance: { } wheel }, ..])
            GetComponent<RigidBody>()!.Velocity = MathF.Max(seen.wheelRpm, 0f) * RoundsToMetresASecond * wheel.Radius * Transform.Forward;
    }

    protected override void OnFrame()
    {
        if (place == 0 || isReported || !IsClient || !IsSimulatedHere || GetComponent<CarProperties>() is not { _carData.finished: true })
            return;
        isReported = true;
        CmdCrossLine(GetComponent<RaceCarProgress>()!.currentTime);
    }

    /// <param name="seconds">Since the cars were let go.</param>
    [Command]
    public void CmdCrossLine([Within(0, 3600)] float seconds)
    {
        if (ToServer(seconds))
            return;
        NetworkOnlineRaceManager.Of(Identity.MatchId)?.TakeCrossing(this, seconds);
    }
}
