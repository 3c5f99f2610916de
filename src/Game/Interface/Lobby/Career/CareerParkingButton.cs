namespace ZarnStudios;

/// <summary>The card of one parking level.</summary>
public sealed class CareerParkingButton : Component
{
    [Authored] public PhotoCard Card = null!;

    public static string PhotoOf(string levelId) => "park-" + levelId.ToLowerInvariant().Replace(' ', '-');

    public static CareerParkingButton Add(Component root, int index, ParkPrefab prefab, bool isLocked)
    {
        var level = prefab.parkClass;
        var card = Kit.PhotoCard(root, PhotoOf(prefab.Name), "STAGE", name: $"Stage {index + 1}");
        card.Title.Say("STAGE {0}", index + 1);
        card.Detail.Say("{0} s · {1} scratches at most", level.parkTime, level.totalCrash);
        if (level.reward0.Length > 1) RewardTags.Add(card).Show(level.reward0[1].rewardCount, level.reward0[0].rewardCount);
        (card.IsLocked, card.Button.Interactable) = (isLocked, !isLocked);
        card.Reason.Say("Win {0} first", new Phrase("STAGE {0}", index));
        return card.SceneObject.AddComponent<CareerParkingButton>(b => b.Card = card);
    }
}
