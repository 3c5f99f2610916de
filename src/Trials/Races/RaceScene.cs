namespace ZarnTrials;

/// <summary>
/// A race by itself: "race" to drive, "race-watch" to watch. N goes to the next race, P to the next quality level. B moves the camera
/// behind a rival who is using nitro, and back.
/// </summary>
static class RaceScene
{
    const string PlayersCar = "car16";

    public static readonly SceneDefinition Driven = new("race", () => Build(isPlayerDriven: true));
    public static readonly SceneDefinition Watched = new("race-watch", () => Build(isPlayerDriven: false));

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
