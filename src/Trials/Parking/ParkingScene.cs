namespace ZarnTrials;

/// <summary>Scenes with only the parking stages: "parking" to drive, "parking-watch" to watch. The N key starts the next stage.</summary>
static class ParkingScene
{
    public static readonly SceneDefinition Driven = new("parking", () => Build(isWatched: false));
    public static readonly SceneDefinition Watched = new("parking-watch", () => Build(isWatched: true));

    static void Build(bool isWatched)
    {
        ModeScene.Place();
        var levels = new SceneObject(nameof(ParkModeManager)).AddComponent<ParkModeManager>(static p => p.parkClass = AllParking.Levels);
        ModeScene.PlaceMatch();
        var watch = new SceneObject("Parking").AddComponent<ParkingWatch>(w => w.Levels = levels);
        if (isWatched)
            watch.SceneObject.AddComponent<ParkingRun>(r => r.Levels = levels);
    }

    /// <summary>Enters the first stage, and the next one when N is pressed. Remembers the result of the current stage.</summary>
    sealed class ParkingWatch : Component
    {
        [Authored]
        public ParkModeManager Levels = null!;

        /// <summary>0 while the stage runs, 1 when won, -1 when lost.</summary>
        [Runtime]
        int result;

        protected override void OnEnabled()
        {
            Hear(Events.UILobby.CareerStoryParkingEnter, () => result = 0);
            Hear(Events.UIGamePlay.StoryMissionCompleted, win => result = win ? 1 : -1);
            var figures = Game.Current.NamedValues;
            figures.Offer("level", this, () => Levels.parkIndex);
            figures.Offer("result", this, () => result);
            figures.Offer("seconds", this, () => Levels.totalTime);
            figures.Offer("crashes", this, () => Levels.crashCount);
            figures.Offer("edges", this, () => Levels.parkPrefab.Alive()?.collidedCount ?? 0);
            figures.Offer("speedKmh", this, () => Levels.carGo.Alive()?.Stats.currentSpeed ?? 0f);
        }

        protected override void OnStart() => Events.UILobby.CareerStoryParkingEnter.Call();

        protected override void OnFrame()
        {
            ModeScene.FollowWithCameras(Levels.carGo);
            if (!Game.Current.Input[Key.N].WentDown)
                return;
            Events.Common.NextPark.Call();
            Levels.parkIndex = (Levels.parkIndex + 1) % Levels.parkClass.Length;
            Events.UILobby.CareerStoryParkingEnter.Call();
        }
    }
}
