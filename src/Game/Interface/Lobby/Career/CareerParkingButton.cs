using Nimbo;

namespace ZarnStudios;

/// <summary>The card of a parking stage. It names the car to park, which is never the player's own.</summary>
public sealed class CareerParkingButton : Component
{
    [Authored]
    public PhotoCard Card = null!;

    public static string PhotoOf(string levelId) => "park-" + levelId.ToLowerInvariant().Replace(' ', '-');

    public static CareerParkingButton Add(Component root, int index, ParkPrefab prefab, bool isLocked)
    {
        var level = prefab.parkClass;
        var card = Kit.PhotoCard(root, PhotoOf(prefab.Name), "STAGE", name: $"Stage {index + 1}");
        card.Title.Say("STAGE {0}", index + 1);
        var car = NimboModule.Get<NimboItemsModule>().GetFromCache("car" + level.carID)?.DisplayName ?? "";
        card.Detail.Say("{0} · {1} s · {2} scratches and it's over", car, level.parkTime, level.totalCrash + 1);
        if (level.reward0.Length > 1)
            RewardTags.Add(card).Show(level.reward0[1].rewardCount, level.reward0[0].rewardCount);
        card.IsLocked = isLocked;
        card.Button.Interactable = !isLocked;
        card.Reason.Say("Beat {0} first", new Phrase("STAGE {0}", index));
        return card.SceneObject.AddComponent<CareerParkingButton>(b => b.Card = card);
    }
}
