using Nimbo.Core;

namespace Nimbo.UI;

/// <summary>A level of the bank, and its reward.</summary>
public sealed class BattlePassBankSlot : Component, IScrollableItem<BattlePassBankLevel>
{
    [Authored]
    public TextLabel Title = null!;

    [Authored]
    public SceneObject Passed = null!;

    [Authored]
    public SceneObject Locked = null!;

    [Authored]
    public RewardDrawer RewardDrawer = null!;

    public void Display(BattlePassBankLevel level)
    {
        Title.Say(BattlePassTXTHandler.GetBankSlotTitle(level.TargetIndex + 1)); // Counted from 1, like the level slots.
        Passed.SetActive(level.Reached);
        Locked.SetActive(!level.Available);
        RewardDrawer.Init();
        RewardDrawer.Display(level.Reward);
    }

    internal static void Build(RectTransform root)
    {
        const float height = 176f;
        var ground = Kit.Card(root, "Ground").Filling();
        var line = Kit.Row(ground, "Line", 24f).Filling(28f, 0f, 24f, 0f);
        line.FillsAcross = false;
        Kit.Icon(line, Icons.Shield, 64f, Palette.Gold);
        var title = Kit.Text(line, "", Sizes.Heading, "Title", isBold: true).Sized(0f, 50f).Growing();
        title.Wraps = false;
        var passed = Kit.Icon(line, Icons.Check, 48f, Palette.Good).Named("Reached");
        var locked = Kit.Icon(line, Icons.Lock, 44f, Palette.Gold).Named("Locked");
        var rewards = Kit.Row(line, "Rewards", 10f).Sized(160f, 148f);
        rewards.Alignment = TextAlignment.Right;
        rewards.FillsAcross = false;
        root.Sized(0f, height);
        root.SceneObject.AddComponent<BattlePassBankSlot>(s =>
        {
            s.Title = title;
            s.Passed = passed.SceneObject;
            s.Locked = locked.SceneObject;
            s.RewardDrawer = rewards.SceneObject.AddComponent<RewardDrawer>(d => d.BundleRoot = rewards.Transform);
        });
    }
}
