namespace Nimbo.UI;

/// <summary>One reward, shown large.</summary>
public sealed class PrizeDrawer : RewardDrawer
{
    internal const float Width = 460f;
    const float NameWidth = 290f;

    public override SceneObject? RewardPrefab => NimboScriptable.Get<BattlePassPrefabs>().Prize;

    internal static void BuildTile(RectTransform root)
    {
        // Wider than the card, because photos of cars have wide margins.
        root.Sized(Width, 290f);
        var name = SimpleIcon.AddTo(root, 230f, 6f, 4f).valueText;
        name.FontSize = 30f;
        name.Sized(NameWidth, 40f);
    }
}
