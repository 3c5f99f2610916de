namespace ZarnStudios;

/// <summary>The card of one mission, with its three difficulties.</summary>
public sealed class StoryModeButton : Component
{
    [Authored]
    public PhotoCard Card = null!;

    [Authored]
    public DifficultyChoice Difficulty = null!;

    [Authored]
    public RewardTags Rewards = null!;

    [Authored]
    public StoryObjectPrefab.StoryClass Mission = null!;

    protected override void OnEnabled() => Hear(Difficulty.OnChosen, ShowPay);

    void ShowPay(int difficulty)
    {
        if (Mission.RewardsOf(difficulty) is [var cash, var experience, ..])
            Rewards.Show(cash.rewardCount, experience.rewardCount);
    }

    /// <param name="mission">Number of the mission, from 1.</param>
    /// <param name="openDifficulties">Number of unlocked difficulties, from the easiest up. With none, the card is locked.</param>
    /// <param name="before">The mission that unlocks this one; null for the first.</param>
    public static StoryModeButton Add(
        Component root,
        int mission,
        StoryObjectPrefab.StoryClass data,
        int openDifficulties,
        MissionDesign? before
    )
    {
        var card = Kit.PhotoCard(root, "story-" + data.design.Pictures, data.design.Title, data.design.Text, $"Story {mission}");
        var (difficulty, rewards) = (DifficultyChoice.Add(card), RewardTags.Add(card));
        difficulty.Open(openDifficulties);
        card.IsLocked = openDifficulties == 0;
        card.Button.Interactable = openDifficulties > 0;
        if (before is not null)
            card.Reason.Say("Beat {0} first", new Phrase(before.Title));
        var button = card.SceneObject.AddComponent<StoryModeButton>(b =>
        {
            b.Card = card;
            b.Difficulty = difficulty;
            b.Rewards = rewards;
            b.Mission = data;
        });
        button.ShowPay(0);
        return button;
    }
}
