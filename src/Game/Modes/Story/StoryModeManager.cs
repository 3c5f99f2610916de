namespace ZarnStudios;

/// <summary>Story missions: sets the chosen one up, knows how far it is, and ends it.</summary>
public sealed partial class StoryModeManager : Component
{
    public static StoryModeManager? Instance;

    /// <summary>The missions' templates; the first is mission 1.</summary>
    public StoryObjectPrefab[] storyObjectPrefabArray = [];

    /// <summary>The mission that is played; none outside the story.</summary>
    [Runtime]
    public StoryObjectPrefab? storyObjectPrefab;

    /// <summary>The mission's clock runs.</summary>
    [Runtime]
    public bool storyStarted;

    /// <summary>Seconds.</summary>
    [Runtime]
    public float currentStoryTime;

    /// <summary>The mission being played, from 1 on, and its difficulty: 0 is easy, 2 hard.</summary>
    public int tmpStoryIndex,
        tmpStoryDiff;

    static StoryObjectPrefab.StoryClass? Mission => Instance.Alive()?.storyObjectPrefab.Alive()?.storyClass;

    /// <summary>Nobody walks in the mission that is played.</summary>
    public static bool IsAtWheelOnly => Mission is { StartsAtWheel: true };

    /// <summary>The played mission's design; none outside the story.</summary>
    public static MissionDesign? Design => Mission?.design;

    /// <summary>What its difficulty changes.</summary>
    public static MissionLevel? Level => Design?.Levels[Instance!.tmpStoryDiff];

    /// <summary>The first three missions are told of by an event each.</summary>
    static Event[] Started => [Events.UIGamePlay.Story1Started, Events.UIGamePlay.Story2Started, Events.UIGamePlay.Story3Started];

    static bool IsStory => GamePlayManager.Mode == GamePlayManager.GameModeEnum.story;

    protected override void OnCreated()
    {
        Instance = this;
        Game.Current.Figures.Offer("missionStep", this, () => (int)Step);
    }

    protected override void OnEnabled()
    {
        Hear(Events.UILobby.CareerStoryEnter, StoryRaceEnter);
        foreach (var started in Started)
            Hear(started, SetUp);
        HearSteps();
        Hear(Events.Common.LoadGarage, Leave);
    }

    void StoryRaceEnter(int mission)
    {
        Clear();
        tmpStoryIndex = mission;
        Step = MissionStep.Entering;
        if (Started.ElementAtOrDefault(mission - 1) is { } started)
            started.Call();
        else
            SetUp();
    }

    void SetUp()
    {
        if (tmpStoryIndex < 1 || tmpStoryIndex > storyObjectPrefabArray.Length)
            return;
        storyObjectPrefab = SceneObject.Instantiate(storyObjectPrefabArray[tmpStoryIndex - 1]);
        var design = storyObjectPrefab.storyClass.design;
        ComicPage.Show(design);
        if (design.Building == MissionBuilding.PoliceOffice)
            Events.GamePlay.PoliceOfficeFriendSpawn.Call();
    }

    void Leave()
    {
        if (IsStory)
            GamePlayManager.Instance!.GameModeSelect(GamePlayManager.GameModeEnum.openworld);
        Clear();
    }

    void Clear()
    {
        if (storyObjectPrefab)
            Destroy(storyObjectPrefab.SceneObject);
        storyObjectPrefab = null;
        (Step, storyStarted, currentStoryTime, isCarAsked) = (MissionStep.None, false, 0f, false);
        (Reason, wheelTakenAt) = ("", float.PositiveInfinity);
    }
}
