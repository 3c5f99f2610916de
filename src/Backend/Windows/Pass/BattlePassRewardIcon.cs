namespace Nimbo.UI;

/// <summary>A level's reward: collected, locked, or available.</summary>
public sealed class BattlePassRewardIcon : SimpleIcon
{
    [Authored]
    public SceneObject RewardedObject = null!;

    [Authored]
    public SceneObject LockObject = null!;

    public void MarkAsRewarded(bool on)
    {
        RewardedObject.SetActive(on);
        if (on)
            HideIcon();
    }

    public void MarkAsLocked(bool on) => LockObject.SetActive(on);

    internal static new void Build(RectTransform root)
    {
        var tile = Kit.Fill(root, "Tile", Palette.Sunk with { A = 0.6f }, Sizes.Radius).Filling();
        tile.CatchesPointer = false;
        root.Sized(160f, 176f);
        var pictures = AddPictures(root, 112f, 14f);
        var value = AddValue(root, 4f).Sized(root.Size.X - 8f).InTwoLines(Sizes.Caption, 46f);
        var done = Kit.Fill(root, "Collected", Palette.Sunk with { A = 0.75f }, Sizes.Radius).Filling();
        done.CatchesPointer = false;
        Kit.Icon(done, Icons.Check, 60f, Palette.Good).At(0.5f, 0.5f);
        var locked = Kit.Icon(root, Icons.Lock, 28f, Palette.Gold).At(1f, 1f, -8f, -8f).Named("Locked").Hidden();
        root.SceneObject.AddComponent<BattlePassRewardIcon>(i =>
        {
            i.TakeParts(pictures, value);
            i.RewardedObject = done.Hidden().SceneObject;
            i.LockObject = locked.SceneObject;
        });
    }
}
