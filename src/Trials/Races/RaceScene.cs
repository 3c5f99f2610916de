namespace ZarnTrials;

/// <summary>
/// A race by itself: "race" for a driver, "race-watch" to look on. N goes to the next one, P to the next quality, B behind a rival who
/// burns nitro and back.
/// </summary>
static class RaceScene
{
    const string PlayersCar = "car16";

    public static readonly SceneDefinition Driven = new("race", () => Build(isPlayerDriven: true)),
        Watched = new("race-watch", () => Build(isPlayerDriven: false));

    static void Build(bool isPlayerDriven)
    {
        ModeScene.Place();
        new SceneObject(nameof(PathManager)).AddComponent<PathManager>();
        new SceneObject(nameof(RaceModeManager)).AddComponent<RaceModeManager>(static r => r.raceButtonArray = AllRaces.Rows);
        ModeScene.PlaceMatch(PlayersCar);
        new SceneObject("Race")
            .AddComponent<RaceWatch>(w => w.IsPlayerDriven = isPlayerDriven)
            .SceneObject.AddComponent<Tailgater>()
            .SceneObject.AddComponent<QualityKey>();
    }
}
