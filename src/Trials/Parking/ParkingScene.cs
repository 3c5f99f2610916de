using Rigwork.Core;

namespace ZarnTrials;

/// <summary>Parking by itself: "parking" for a driver, "parking-watch" to look on. N goes to the next level.</summary>
static class ParkingScene
{
    public static readonly SceneDefinition Driven = new("parking", () => Build(isWatched: false)),
        Watched = new("parking-watch", () => Build(isWatched: true));

    static void Build(bool isWatched)
    {
        ModeScene.Place();
        var levels = new SceneObject(nameof(ParkModeManager)).AddComponent<ParkModeManager>(p => p.parkClass = AllParking.Levels);
        var standIn = new SceneObject("Parking").AddComponent<ParkStandIn>(s => s.Levels = levels);
        standIn.SceneObject.AddComponent<ParkingKeys>(k => k.Levels = levels);
        if (isWatched) standIn.SceneObject.AddComponent<ParkingRun>(r => r.Levels = levels);
        var figures = Game.Current.Figures;
        figures.Offer("level", standIn, () => levels.parkIndex);
        figures.Offer("result", standIn, () => standIn.Result);
        figures.Offer("seconds", standIn, () => levels.totalTime);
        figures.Offer("crashes", standIn, () => levels.crashCount);
        figures.Offer("edges", standIn, () => levels.parkPrefab.Alive()?.collidedCount ?? 0);
        figures.Offer("speedKmh", standIn, () => levels.carGo.Alive()?.Stats.currentSpeed ?? 0f);
    }

    sealed class ParkingKeys : Component
    {
        [Authored] public ParkModeManager Levels = null!;

        protected override void OnStart() => Events.UILobby.CareerStoryParkingEnter.Call();

        protected override void OnFrame()
        {
            ModeScene.Look(Levels.carGo);
            if (!Game.Current.Input[Key.N].WentDown) return;
            Events.Common.NextPark.Call();
            Levels.parkIndex = (Levels.parkIndex + 1) % Levels.parkClass.Length;
            Events.UILobby.CareerStoryParkingEnter.Call();
        }
    }
}
