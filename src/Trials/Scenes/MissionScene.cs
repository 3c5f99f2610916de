using static ZarnStudios.GamePlayManager;

namespace ZarnTrials;

/// <summary>
/// The getaways of the missions, with their police, from the moment the player starts to drive. The number keys choose the mission, and
/// Space switches to the next difficulty.
/// </summary>
static class MissionScene
{
    public static readonly SceneDefinition Definition = new("mission", static () => Build(isWaiting: false));
    public static readonly SceneDefinition Waiting = new("mission-waiting", static () => Build(isWaiting: true));

    static void Build(bool isWaiting)
    {
        ModeScene.Place(GameModeEnum.story);
        CityGround.Scenery.Build(new SceneObject("City").Transform);
        SceneObject.Instantiate(OpenWorldTemplate.Make());
        var missions = new SceneObject(nameof(StoryModeManager)).AddComponent<StoryModeManager>(static s =>
            s.storyObjectPrefabArray = AllMissions.Templates
        );
        var pages = new SceneObject(nameof(GamePlayUIManager)).AddComponent<GamePlayUIManager>(static p =>
            (p.gameStarted, p.popupPanel) = (true, PopupPanel.AddNotices())
        );
        DrivingPages.Place(pages);
        pages.carDrivePanel!.ShowAlone();
        var standIn = new SceneObject("Mission").AddComponent<MissionStandIn>(m => m.Missions = missions);
        if (!isWaiting)
            standIn.SceneObject.AddComponent<Choice>(c => c.StandIn = standIn);
    }

    sealed class Choice : Component
    {
        const int Levels = 3;

        [Authored]
        public MissionStandIn StandIn = null!;

        [Runtime]
        int mission = 3;

        [Runtime]
        int level;

        protected override void OnStart() => StandIn.Enter(mission, level);

        protected override void OnFrame()
        {
            var input = Game.Current.Input;
            var chosen = 0;
            for (var one = 1; one <= AllMissions.List.Count; one++)
                if (input[Key.Digit1 + one - 1].WentDown)
                    chosen = one;
            if (chosen == 0 && !input[Key.Space].WentDown)
                return;
            (mission, level) = chosen > 0 ? (chosen, 0) : (mission, (level + 1) % Levels);
            StandIn.Enter(mission, level);
        }
    }
}
