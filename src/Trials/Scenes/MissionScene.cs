using Rigwork;
using Rigwork.Core;
using static ZarnStudios.GamePlayManager;

namespace ZarnTrials;

/// <summary>A story mission's driving pages with made-up police: shake it off, or stand still and be caught. Enter wins.</summary>
static class MissionScene
{
    public static readonly SceneDefinition Definition = new("mission", Build);

    static void Build()
    {
        TimeOfDay.Evening.Apply(new SceneObject("Sun").AddComponent<Light>());
        var road = RaceRoad.All.First();
        road.Build();
        ModeScene.Place(GameModeEnum.story);
        var mission = new SceneObject("Mission").AddComponent<StoryObjectPrefab>(m => m.storyClass = new()
        {
            easyReward = [new() { rewardTypeSTR = "CR", rewardCount = 900 }, new() { rewardTypeSTR = "GD", rewardCount = 2 }],
        });
        new SceneObject(nameof(StoryModeManager)).AddComponent<StoryModeManager>(s =>
            (s.tmpStoryIndex, s.storyObjectPrefab) = (1, mission));

        var start = road.Line.AtDistance(40f);
        var car = CarFactory.Build(CarDesigns.Find("car16")!, start.At(0f, 0.3f), Rotations.Look(start.Forward));
        Vehicle.raceCountDownCompleted = true;
        var behind = road.Line.AtDistance(5f);
        var police = PoliceCar.Build(behind.At(0f, 0.2f), Rotations.Look(behind.Forward), car.Transform);

        var pages = new SceneObject(nameof(GamePlayUIManager)).AddComponent<GamePlayUIManager>(p =>
            (p.gameStarted, p.popupPanel) = (true, PopupPanel.AddNotices()));
        DrivingPages.Place(pages);
        var display = pages.carDrivePanel!;
        display.policeCars = [police.Transform];
        display.ShowAlone();
        Game.Current.Figures.Offer("caught", display, () => display.leftFillBarImage.FillAmount);
        Game.Current.Figures.Offer("evaded", display, () => display.rightFillBarImage.FillAmount);
        display.SceneObject.AddComponent<Clock>(c => c.Car = car);
    }

    sealed class Clock : Component
    {
        [Authored] public Vehicle Car = null!;

        protected override void OnStart()
        {
            VehicleManager.GetOrCreateInstance()!.PlayerTarget = Car;
            Events.UIGamePlay.ShowTopPopupPanel.Call(TopPopupPanel.TopPopupEnum.story1,
                "Rescue your friend from the police station !");
        }

        protected override void OnFrame()
        {
            StoryModeManager.Instance!.currentStoryTime += Time.Delta;
            if (Game.Current.Input[Key.Enter].WentDown) Events.UIGamePlay.StoryMissionCompleted.Call(true);
        }
    }
}
