using System.Collections;
using System.Numerics;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Career races: sets the chosen one up, knows its cars and their places, lines them up at the end and clears all away.</summary>
public sealed partial class RaceModeManager : Component
{
    const int FinishHoldMilliseconds = 5000;

    /// <summary>Slows a car down that nobody drives any more.</summary>
    const float FinishDamping = 2f;

    /// <summary>A race has four; of them the player's is the last.</summary>
    public const int PlayerSlot = 3;

    /// <summary>Each place to race has an easy, a medium and a hard race, in this order.</summary>
    public const int RacesOfPlace = 3;

    public static RaceModeManager? Instance;

    /// <summary>Three rivals, then the player.</summary>
    [Runtime]
    public List<SpawnedCarClass> spawnedRaceCars = [];

    /// <summary>The rivals' faces, by <see cref="RacePrefab.VehiclesClass.aiSpriteID"/>.</summary>
    public List<Sprite> avatarBotSpriteArray = [];

    /// <summary>Among the finishers, from 0.</summary>
    [Runtime]
    public int playerRaceIndex;

    /// <summary>Parts of the open world that stand near rivals.</summary>
    [Runtime]
    public List<string> lod1ReferenceBotCarList = [];

    /// <summary>The race's place, and that as it stands in the world.</summary>
    [Runtime]
    public Place? loadedMesh;

    [Runtime]
    public SceneObject? raceLoadedGO;

    /// <summary>The player's car and all cars, once they stand on the grid.</summary>
    [Runtime]
    public SceneObject? carGO;

    [Runtime]
    public List<SceneObject> raceCars = [];

    /// <summary>The races by their index; each three are the easy, medium and hard one of a place.</summary>
    [Authored]
    public RaceButton[] raceButtonArray = [];

    /// <summary>The race that is set up; none outside a race.</summary>
    [Runtime]
    public RacePrefab? racePrefab;

    /// <summary>The career race to run.</summary>
    public int raceIndex;

    /// <summary>"GO!" is gone again.</summary>
    [Runtime]
    public bool countDownCompleted;

    /// <summary>What counts as ground when the cars are lined up.</summary>
    public int groundLayer = 1 << Layers.Ground;

    /// <summary>Metres.</summary>
    public float rayLength = 1.5f;

    [Runtime]
    public bool raceFinshed;

    [Runtime]
    public bool onceRaceFisinshed = true;

    [Runtime]
    int laidPaths;

    [Runtime]
    Routine? countDown;

    /// <summary>Online: until the moment when all players' cars are let go. In the career the last shot ends with it.</summary>
    [Runtime]
    public Func<float>? SecondsToStart;
    public bool IsStartDue => SecondsToStart?.Invoke() <= 0f;

    /// <summary>
    /// Against others: since that moment, by the clock of all. A machine that can't keep up loses time that theirs don't. None where the
    /// player is alone and may let the world stand still.
    /// </summary>
    [Runtime]
    public Func<float>? SecondsRaced;

    static bool IsOnline => GamePlayManager.Mode == GamePlayManager.GameModeEnum.onlineRace;

    /// <summary>Whether a race runs, of the career or against others.</summary>
    public static bool IsRace => GamePlayManager.Mode == GamePlayManager.GameModeEnum.race || IsOnline;

    protected override void OnCreated() => Instance = this;

    protected override void OnEnabled()
    {
        Hear(Events.UILobby.CareerStoryRacingEnter, PrepareScenery);
        Hear(Events.UIGamePlay.RaceCameraInitialize, RaceCameraInitialize);
        Hear(Events.UIGamePlay.RaceCountDownStarted, RaceCountDownStarted);
        Hear(Events.UIGamePlay.RaceFinished, RaceFinished);
        Hear(Events.GamePlay.ResetToCheckPoint, ResetToCheckPoint);
        Hear(Events.Common.LoadGarage, LeaveRace);
        Hear(Events.Common.NextRace, NextRace);
    }

    protected override void OnStart() => OpenCareer();

    protected override void OnFrame()
    {
        LayPaths();
        TellFinish();
        if (!IsOnline && IsRace && raceFinshed && onceRaceFisinshed && racePrefab && spawnedRaceCars.Count > 0)
            LineUp(racePrefab);
    }

    // ---- Setting up ----

    /// <summary>The player has chosen: while the game world starts, his place and his rivals' cars are made.</summary>
    void PrepareScenery(int race) => Prepare(Chosen);

    public void Prepare(RacePrefab? race)
    {
        if (PlaceKeeper.Instance && PlaceKeeper.PlaceOf(race) is { } place)
            PlaceKeeper.Instance.Prepare(place);
        foreach (var rival in race.Alive()?.raceClass.otherVehicles ?? [])
            _ = CarModels.Prepare(rival.otherVehicle);
    }

    RacePrefab? Chosen =>
        IsOnline ? OnlineRaceManager.Instance.Alive()?.Chosen?.racePrefab
        : raceIndex >= 0 && raceIndex < raceButtonArray.Length ? raceButtonArray[raceIndex].racePrefabArray
        : null;

    void RaceCameraInitialize()
    {
        if (!IsRace)
            return;
        if (Chosen is not { } template)
        {
            Log.Error($"There is no race {raceIndex}.");
            return;
        }
        racePrefab = SceneObject.Instantiate(template);
        racePrefab.Name = template.Name;
        (raceFinshed, onceRaceFisinshed, countDownCompleted, laidPaths) = (false, true, false, 0);
        (Time.Scale, SecondsToStart, SecondsRaced, Results) = (1f, null, null, []);

        loadedMesh = PlaceKeeper.PlaceOf(template);
        if (loadedMesh is null)
            Log.Error($"{template.Name} has no place.");
        else if (PlaceKeeper.Instance)
            raceLoadedGO = PlaceKeeper.Instance.Show(loadedMesh, racePrefab.raceClass.raceSpawnPoints[0].Position);
        if (racePrefab.raceClass.raceobject)
            racePrefab.raceClass.raceobject.SetActive(true);
        if (PathManager.Instance)
            PathManager.Instance.AIPath = racePrefab.raceClass.aiPath;
        if (racePrefab.raceClass.trackRace && GamePlayManager.Instance?.highTrees.Alive() is { } trees)
            trees.SetActive(false);
    }

    /// <summary>Drivers need to know how the road grips, and that only shows once it is there. One path a frame.</summary>
    void LayPaths()
    {
        if (!racePrefab || laidPaths == 3 || !PlaceKeeper.Instance || !PlaceKeeper.Instance.IsComplete)
            return;
        var race = racePrefab.raceClass;
        (
            laidPaths++ switch
            {
                0 => race.aiPath,
                1 => race.aiPathLeft,
                _ => race.aiPathRight,
            }
        )?.Restart();
    }

    // ---- "3", "2", "1", "GO!" ----

    void RaceCountDownStarted()
    {
        if (IsRace)
            countDown = StartRoutine(CountDown());
    }

    IEnumerator CountDown()
    {
        ShowCount("3");
        yield return Wait.Seconds(1.1f);
        ShowCount("2");
        yield return Wait.Seconds(1f);
        ShowCount("1");
        yield return Wait.Seconds(1f);
        ShowCount("GO!");
        if (racePrefab && racePrefab.raceClass.countDownTxt)
            RaceLabels.ClearTheRoad(racePrefab.raceClass.countDownTxt);
        yield return Wait.Seconds(2f);
        if (racePrefab && racePrefab.raceClass.countDownTxt)
            racePrefab.raceClass.countDownTxt.SceneObject.SetActive(false);
        countDownCompleted = true;
    }

    void ShowCount(string text)
    {
        if (racePrefab && racePrefab.raceClass.countDownTxt)
            racePrefab.raceClass.countDownTxt.Say(text);
    }

    // ---- After the finish ----

    async void RaceFinished(string place, string time)
    {
        if (!IsRace || !carGO)
            return;
        TakeResults();
        if (!IsOnline && playerRaceIndex == 0)
            OpenNextRaces();
        if (GamePlayManager.Instance)
            GamePlayManager.Instance.PayRace();
        Events.Analytics.RaceFinished.Call(raceIndex, place);
        if (IsOnline)
        {
            DriveOn(carGO);
            return;
        }
        if (carGO.GetComponent<Vehicle>() is { } vehicle)
            vehicle.Enabled = false;
        if (carGO.GetComponent<RigidBody>() is { } body)
            body.LinearDamping = FinishDamping;
        var race = racePrefab;
        await Delay.Milliseconds(FinishHoldMilliseconds, this);
        if (race && racePrefab == race)
            raceFinshed = true;
    }

    /// <summary>Others still race: the computer takes the car out of their way.</summary>
    static void DriveOn(SceneObject car)
    {
        if (car.GetComponent<Vehicle>() is { AIBehaviours.Length: > 0 } vehicle)
            (vehicle.isAutopilotOn, vehicle.assistant) = (true, false);
    }

    void LineUp(RacePrefab race)
    {
        onceRaceFisinshed = false;
        var marks = race.raceClass.finishPoints;
        for (var i = 0; i < marks.Length; i++)
        {
            // The two in the middle change sides.
            var slot = i switch
            {
                1 => 2,
                2 => 1,
                _ => i,
            };
            if (slot >= spawnedRaceCars.Count || spawnedRaceCars[slot].spawnedRaceCars.Alive() is not { } car)
                continue;
            Park(car);
            car.SetPositionAndRotation(marks[i].Position + Vector3.UnitY, marks[i].Rotation);
            if (car.GetComponent<Vehicle>() is { Wheels: { Length: > 0 } wheels } && wheels[0].Instance is { } wheel)
                AlignCarToGround(car, wheel.Transform, wheel.Radius);
        }
    }

    /// <summary>Else a rival would drive off his mark.</summary>
    static void Park(Transform car)
    {
        if (car.GetComponent<Rigwork.AI.VehicleAIPathFollower>() is { } driver)
            driver.Enabled = false;
        if (car.GetComponent<Vehicle>() is { } vehicle)
            vehicle.Enabled = false;
        if (car.GetComponent<RigidBody>() is not { } body)
            return;
        body.Velocity = body.AngularVelocity = Vector3.Zero;
        body.IsKinematic = true;
    }

    /// <summary>Moves the car up or down until that wheel stands on the ground.</summary>
    public void AlignCarToGround(Transform tmpCar, Transform frontLeftWheel, float wheelRadius)
    {
        if (Physics.Raycast(frontLeftWheel.Position, -Vector3.UnitY, out var hit, rayLength, groundLayer))
            tmpCar.Position += Vector3.UnitY * (hit.Point.Y + wheelRadius - frontLeftWheel.Position.Y);
    }

    // ---- Leaving ----

    void NextRace(int race) => LeaveRace();

    void LeaveRace()
    {
        if (GamePlayManager.Instance)
            GamePlayManager.Instance.GameModeSelect(GamePlayManager.GameModeEnum.openworld);
        foreach (var car in spawnedRaceCars)
            if (car.spawnedRaceCars)
                Destroy(car.spawnedRaceCars.SceneObject);
        if (racePrefab)
            Destroy(racePrefab.SceneObject);
        racePrefab = null;
        StopRoutine(countDown);
        CancelCalls();
        spawnedRaceCars.Clear();
        lod1ReferenceBotCarList.Clear();
        (countDownCompleted, HasPlayerFinished, isPuttingBack) = (false, false, false);
    }

    /// <summary>Takes the race's place out of the game world. It is kept for the case that the player wants it again.</summary>
    public IEnumerator Hide()
    {
        if (!raceLoadedGO)
            yield break;
        Log.Detail("Mesh silindi : " + raceLoadedGO.Name);
        if (PlaceKeeper.Instance)
            PlaceKeeper.Instance.PutAway(raceLoadedGO);
        raceLoadedGO = null;
        yield return null;
        loadedMesh = null;
        MemoryCleaning.RunInSight();
    }

    /// <summary>One car of the race.</summary>
    public sealed class SpawnedCarClass
    {
        /// <summary>Online: known also when the car is gone.</summary>
        public uint netId;
        public Transform? spawnedRaceCars;
        public RacePrefab.VehiclesClass? vehiclesClass;

        /// <summary>Online, where teams race.</summary>
        public Color? TeamColor;
    }

    /// <summary>One row of the career.</summary>
    public sealed class RaceButton
    {
        public RacePrefab? racePrefabArray;
    }
}
