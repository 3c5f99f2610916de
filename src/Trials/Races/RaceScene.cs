namespace ZarnTrials;

/// <summary>A race by itself: "race" for a driver, "race-watch" to look on. N goes to the next one.</summary>
static class RaceScene
{
    public static readonly SceneDefinition Driven = new("race", () => Build(isPlayerDriven: true)),
        Watched = new("race-watch", () => Build(isPlayerDriven: false));

    static void Build(bool isPlayerDriven)
    {
        ModeScene.Place();
        new SceneObject(nameof(PathManager)).AddComponent<PathManager>();
        var races = new SceneObject(nameof(RaceModeManager)).AddComponent<RaceModeManager>(r => r.raceButtonArray = AllRaces.Rows);
        var standIn = new SceneObject("Race").AddComponent<RaceStandIn>(s => (s.Races, s.IsPlayerDriven) = (races, isPlayerDriven));
        standIn.SceneObject.AddComponent<RaceKeys>(k => k.StandIn = standIn);
        OfferFigures(standIn);
    }

    static void OfferFigures(RaceStandIn race)
    {
        var figures = Game.Current.Figures;
        figures.Offer("finished", race, () => race.Result.Length > 0 ? 1 : 0);
        figures.Offer("place", race, () => race.Races.spawnedRaceCars.Count > RaceModeManager.PlayerSlot
            ? race.Races.GetCurrentPlace(race.Races.spawnedRaceCars[RaceModeManager.PlayerSlot]) : 0);
        figures.Offer("laps", race, () => race.Player?.GetComponent<CarProperties>()?._carData.raceLAPPIndex ?? 0);
        figures.Offer("race", race, () => race.Races.raceIndex);
        figures.Offer("metres", race, () => race.Player.Alive()?.GetComponent<RaceCarProgress>()?.distanceAlongTrack ?? 0f);
        figures.Offer("seconds", race, () => race.Player.Alive()?.GetComponent<RaceCarProgress>()?.currentTime ?? 0f);
        figures.Offer("speedKmh", race, () => race.Player.Alive()?.Stats.currentSpeed ?? 0f);
    }

    sealed class RaceKeys : Component
    {
        [Authored] public RaceStandIn StandIn = null!;

        protected override void OnStart() => Events.UILobby.CareerStoryRacingEnter.Call(StandIn.Races.raceIndex);

        protected override void OnFrame()
        {
            ModeScene.Look(StandIn.Player);
            if (!Game.Current.Input[Key.N].WentDown) return;
            var next = (StandIn.Races.raceIndex + 1) % StandIn.Races.raceButtonArray.Length;
            Events.Common.NextRace.Call(next);
            StandIn.Races.raceIndex = next;
            Events.UILobby.CareerStoryRacingEnter.Call(next);
        }
    }
}
