using Rigwork;

namespace ZarnTrials;

/// <summary>
/// Plays missions in the real game: from the garage through the comic page, on foot to the car, and on to the end. On foot,
/// <see cref="WalkerAutopilot"/> plays.
/// </summary>
sealed class WholeMission
{
    const float FrameSeconds = 1f / 30f;

    /// <summary>Timeout for the player to get control, in seconds.</summary>
    const float EntryTimeout = 90f;

    /// <summary>Timeout of the mission, in seconds: far more than it should take.</summary>
    const float Timeout = 900f;

    /// <summary>Time for pages to open and close.</summary>
    const float SettlingSeconds = 2f;

    readonly Game game;

    /// <param name="cars">Cars to add to the player's garage.</param>
    public WholeMission(Game game, IReadOnlyList<string> cars)
    {
        this.game = game;
        game.Preferences.SetInt("tutorial_level", 13);
        game.Scenes.Load(SignInScene.Name);
        game.Play(0.2f, FrameSeconds);
        game.PlayUntil("garageReady");
        game.Give(cars);
        GoHome();
    }

    static MissionStep Step => StoryModeManager.Instance.Alive()?.Step ?? MissionStep.None;

    void GoHome()
    {
        game.Input.ReleaseAll();
        ResetManager.Instance!.LeaveMission(again: false);
        game.Play(SettlingSeconds, FrameSeconds);
        game.PlayUntil("garageReady");
        game.Play(SettlingSeconds, FrameSeconds);
    }

    /// <param name="restless">Makes the player do unexpected things now and then. Null to play as intended.</param>
    public MissionOutcome Play(int mission, int level, string car, RestlessPlayer? restless = null)
    {
        var cars = CarManager.Instance!;
        Events.UILobby.GarageCarSelected.Call(cars._carPropertiesList.FindIndex(one => one._carData.itemID == car));
        game.Play(SettlingSeconds, FrameSeconds);
        StoryModeManager.Instance!.tmpStoryDiff = level;
        Events.UILobby.CareerStoryEnter.Call(mission);
        for (var left = EntryTimeout; left > 0f && Step <= MissionStep.Entering; left -= FrameSeconds)
            game.FrameAndPicture(FrameSeconds);

        ScriptedDriver? driver = null;
        var (seconds, standstill) = (0f, new Standstill());
        var reached = Step;
        for (; seconds < Timeout && Step is > MissionStep.Entering and < MissionStep.Won; seconds += FrameSeconds)
        {
            reached = Step;
            if (restless?.Act(game, reached, FrameSeconds) != true)
            {
                if (reached >= MissionStep.Driving && VehicleManager.Instance.Alive()?.PlayerVehicle.Alive() is { } own)
                {
                    driver ??= MissionDriver.Seat(game, AllMissions.List[mission - 1], own, level, restless is not null);
                    driver.Frame(FrameSeconds);
                    standstill.Watch(own.Transform.Position, FrameSeconds);
                }
                else if (reached < MissionStep.Driving && Characters.MainPlayer.Object.Alive() is { } walker)
                    walker.GetOrAddComponent<WalkerAutopilot>().Enabled = true;
            }
            game.FrameAndPicture(FrameSeconds);
        }
        game.NamedValues.TryRead("metresToGo", out var meters);
        var outcome = new MissionOutcome(car, Step, seconds)
        {
            Left = (float)meters,
            IsUpright = true,
            StuckSeconds = standstill.Longest,
            Story = $"{reached}{restless}",
        };
        game.Play(SettlingSeconds, FrameSeconds);
        GoHome();
        return outcome;
    }
}
