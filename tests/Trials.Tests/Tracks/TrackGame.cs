namespace TrialsTests;

sealed class TrackGame : TestGame
{
    public const float StepSeconds = 1f / 50f;

    public TrackGame()
        : base(frameSeconds: StepSeconds)
    {
        VehicleContent.Register(Game);
        Game.Scenes.Register(ProvingGroundScene.Definition);
        Game.Scenes.Load(ProvingGroundScene.Definition.Name);
        Seconds(1.2f);
    }

    public TestDriver Driver => SceneObject.FindFirst<TestDriver>()!;
    public LapClock Clock => SceneObject.FindFirst<LapClock>()!;

    public void Tap(Key key)
    {
        Game.Input.Set(key, true);
        Frame();
        Game.Input.Set(key, false);
        Seconds(1.2f);
    }
}
