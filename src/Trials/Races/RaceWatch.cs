using Rigwork.Core;

namespace ZarnTrials;

/// <summary>Enters one race after the other, and does what the driver's display does in the game: it sees who has arrived.</summary>
sealed class RaceWatch : Component
{
    public bool IsPlayerDriven;

    [Runtime] bool isFinished;

    /// <summary>The last race's: place and time of the player.</summary>
    [Runtime] public string Result { get; private set; } = "";

    static RaceModeManager Races => RaceModeManager.Instance!;
    /// <summary>None before he stands on the grid.</summary>
    public static Vehicle? Player => Races.carGO.Alive()?.GetComponent<Vehicle>();
    static RaceCarProgress? Progress => Player?.GetComponent<RaceCarProgress>();

    protected override void OnEnabled()
    {
        Hear(Events.UILobby.CareerStoryRacingEnter, race => (Races.raceIndex, isFinished, Result) = (race, false, ""));
        Hear(Events.GamePlay.ResetToCheckPoint, PutBack);
        var figures = Game.Current.Figures;
        figures.Offer("finished", this, () => Result.Length > 0 ? 1 : 0);
        figures.Offer("place", this, static () => Player ? Races.GetCurrentPlace(Races.spawnedRaceCars[RaceModeManager.PlayerSlot]) : 0);
        figures.Offer("laps", this, static () => Player?.GetComponent<CarProperties>()?._carData.raceLAPPIndex ?? 0);
        figures.Offer("race", this, static () => Races.raceIndex);
        figures.Offer("metres", this, static () => Progress?.distanceAlongTrack ?? 0f);
        figures.Offer("seconds", this, static () => Progress?.currentTime ?? 0f);
        figures.Offer("speedKmh", this, static () => Player?.Stats.currentSpeed ?? 0f);
    }

    protected override void OnStart() => Events.UILobby.CareerStoryRacingEnter.Call(Races.raceIndex);

    protected override void OnFrame()
    {
        if (Player is { } car)
        {
            ModeScene.Look(car);
            if (!IsPlayerDriven) (car.isAutopilotOn, car.assistant) = (true, false);
            if (!isFinished && car.GetComponent<CarProperties>()!._carData.finished) Finish(car);
        }
        if (!Game.Current.Input[Key.N].WentDown) return;
        var next = (Races.raceIndex + 1) % Races.raceButtonArray.Length;
        Events.Common.NextRace.Call(next);
        Events.UILobby.CareerStoryRacingEnter.Call(next);
    }

    void Finish(Vehicle car)
    {
        isFinished = true;
        var place = Races.GetCurrentPlace(Races.spawnedRaceCars[RaceModeManager.PlayerSlot]) + ".";
        var time = Races.GetCurrentTime(car.Transform);
        Result = $"{place} {time}";
        Events.UIGamePlay.RaceFinished.Call(place, time);
    }

    static void PutBack(Transform check)
    {
        if (Player is not { } car) return;
        (car.inCheckPoint, car.nearCPPathPosition, car.nearCPPathRotation) = (true, check.Position - 8f * check.Forward, check.Rotation);
        car.ResetVehicle();
        car.inCheckPoint = false;
    }
}
