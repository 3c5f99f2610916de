using System.Numerics;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>Does for a parking level what the match does in the game: brings the car and raises the events of the start.</summary>
sealed class ParkStandIn : Component
{
    [Authored] public ParkModeManager Levels = null!;
    /// <summary>0 while the level runs, 1 when won, -1 when lost.</summary>
    [Runtime] public int Result { get; private set; }

    /// <summary>In the game a cover lies over the picture until then.</summary>
    [Runtime] public bool IsUncovered { get; private set; }

    [Runtime] int entries;

    protected override void OnEnabled()
    {
        Hear(Events.UILobby.CareerStoryParkingEnter, Enter);
        Hear(Events.UIGamePlay.StoryMissionCompleted, win => Result = win ? 1 : -1);
    }

    async void Enter()
    {
        GamePlayManager.Instance!.GameModeSelect(GamePlayManager.GameModeEnum.parking);
        if (Levels.carGo) Destroy(Levels.carGo.SceneObject);
        (Result, IsUncovered) = (0, false);
        var entry = ++entries;
        await Delay.Milliseconds(500, this);
        if (entry != entries) return; // Somebody has gone on to the next one.
        Events.UIGamePlay.ParkCameraInitialize.Call();
        var level = Levels.parkPrefab!.parkClass;
        var start = level.parkSpawnPoints[0];
        await CarModels.Prepare("car" + level.carID);
        await Delay.NextFrame(this);
        if (entry != entries) return;
        var car = CarFactory.Build(CarDesigns.Find("car" + level.carID)!, start.Position + 0.1f * Vector3.UnitY, start.Rotation);
        (Levels.carGo, car.Rigidbody!.IsKinematic) = (car, true);
        while (!Physics.Raycast(car.Transform.Position + 2f * Vector3.UnitY, -Vector3.UnitY, out _, 6f, 1 << Layers.Ground))
        {
            await Delay.Milliseconds(100, this);
            if (entry != entries) return;
        }
        await PlaceKeeper.Instance!.Fill(this);
        if (entry != entries) return;
        (car.Rigidbody.IsKinematic, Vehicle.raceCountDownCompleted) = (false, true);
        car.RunEngine();
        Events.UIGamePlay.ParkCameraInitialized.Call(car.Transform);
        for (var i = 0; i < RacePrefab.CoveredPictures; i++) await Delay.NextFrame(this);
        IsUncovered = entry == entries;
    }
}
