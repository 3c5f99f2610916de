using Nimbo;

namespace ZarnStudios;

/// <summary>The list of the story's missions, with a card for each and its three difficulties.</summary>
public sealed class CareerStoryPanel : CardPage
{
    [Runtime]
    public List<StoryModeButton> Missions = [];

    /// <summary>Number of the chosen mission, from 1. Kept for the next visit.</summary>
    [Runtime]
    public int currentIndex = 1;

    protected override async Task<bool> FillCards()
    {
        Missions.Clear();
        var unlocked = await this.Ask<string[]?>(done => TitleDataManager.Instance!.GetAllUnlockedStoryDiff(done));
        if (unlocked is null)
            return false;
        foreach (var entry in unlocked)
            Log.Detail("Unlocked: " + entry);
        foreach (var prefab in StoryModeManager.Instance.Alive()?.storyObjectPrefabArray ?? [])
        {
            var mission = Missions.Count + 1;
            // The first mission is always unlocked, even if nothing has been stored yet.
            var open = Math.Max(StoryLocks.CountOpen(unlocked, mission), mission == 1 ? 1 : 0);
            var card = StoryModeButton.Add(root, mission, prefab.storyClass, open, Missions.LastOrDefault()?.Mission.design);
            card.Card.Button.OnClick.AddListener(() => Select(mission));
            card.Difficulty.OnChosen.AddListener(_ => Select(mission));
            Missions.Add(card);
        }
        Select(currentIndex);
        return true;
    }

    void Select(int mission)
    {
        currentIndex = mission;
        for (var i = 0; i < Missions.Count; i++)
            Missions[i].Card.IsSelected = i == mission - 1;
    }

    protected override void Enter()
    {
        if (StoryModeManager.Instance.Alive() is not { } stories || Missions.ElementAtOrDefault(currentIndex - 1) is not { } mission)
            return;
        stories.tmpStoryDiff = mission.Difficulty.Chosen;
        Events.UILobby.CareerStoryEnter.Call(currentIndex);
    }

    public static CareerStoryPanel Add(Component canvas) => Add<CareerStoryPanel>(canvas, "Career story", "START", cardHeight: 420f);
}
