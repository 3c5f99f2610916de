using Rigwork.Core;

namespace ZarnTrials;

/// <summary>Enters a race, and the next one when N is pressed. Remembers the player's result.</summary>
sealed class RaceWatch : Component
{
    public bool IsPlayerDriven;

    /// <summary>The player's place and time in the current race. Empty until the race is finished.</summary>
    [Runtime]
    public string Result { get; private set; } = "";

    static RaceModeManager Races => RaceModeManager.Instance!;

    /// <summary>Null until the player's car is on the grid.</summary>
    public static Vehicle? Player => Races.carGO.Alive()?.GetComponent<Vehicle>();

    /// <summary>A car that is using nitro at the moment.</summary>
    static Vehicle? Burning =>
        Races
            .raceCars.Select(static car => car.Alive()?.GetComponent<Vehicle>())
            .FirstOrDefault(static car => car is { Stats.isNOSActive: true });
    static RaceCarProgress? Progress => Player?.GetComponent<RaceCarProgress>();

    /// <summary>Rival that the camera follows instead of the player's car.</summary>
    [Runtime]
    Vehicle? shown;

    protected override void OnEnabled()
    {
        Hear(Events.UILobby.CareerStoryRacingEnter, race => (Races.raceIndex, Result) = (race, ""));
        Hear(Events.UIGamePlay.RaceFinished, (place, time) => Result = $"{place} {time}");
        var figures = Game.Current.NamedValues;
        figures.Offer("finished", this, () => Result.Length > 0 ? 1 : 0);
        figures.Offer("place", this, static () => Player ? Races.GetCurrentPlace(Races.spawnedRaceCars[RaceModeManager.PlayerSlot]) : 0);
        figures.Offer("laps", this, static () => Player?.GetComponent<CarProperties>()?._carData.raceLAPPIndex ?? 0);
        figures.Offer("race", this, static () => Races.raceIndex);
        figures.Offer("metres", this, static () => Progress?.distanceAlongTrack ?? 0f);
        figures.Offer("seconds", this, static () => Progress?.currentTime ?? 0f);
        figures.Offer("rivalsNitro", this, static () => Burning is null ? 0 : 1);
        figures.Offer("speedKmh", this, static () => Player?.Stats.currentSpeed ?? 0f);
    }

    protected override void OnStart() => Events.UILobby.CareerStoryRacingEnter.Call(Races.raceIndex);

    protected override void OnFrame()
    {
        if (Player is { } car)
        {
            if (Game.Current.Input[Key.B].WentDown)
                shown = shown ? null : Burning;
            ModeScene.FollowWithCameras(shown ? shown : car);
            if (!IsPlayerDriven)
            {
                car.isAutopilotOn = true;
                car.assistant = false;
            }
        }
        if (!Game.Current.Input[Key.N].WentDown)
            return;
        var next = (Races.raceIndex + 1) % Races.raceButtonArray.Length;
        Events.Common.NextRace.Call(next);
        Events.UILobby.CareerStoryRacingEnter.Call(next);
    }
}
