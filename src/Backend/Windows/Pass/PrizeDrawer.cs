namespace Nimbo.UI;

/// <summary>One reward, large.</summary>
public sealed class PrizeDrawer : RewardDrawer
{
    public override SceneObject? RewardPrefab => NimboScriptable.Get<BattlePassPrefabs>().Prize;

    internal static void BuildTile(RectTransform root)
    {
        root.Sized(300f, 290f);
        SimpleIcon.AddTo(root, 230f, 6f, 4f);
        root.GetComponent<SimpleIcon>()!.valueText.FontSize = 30f;
    }
}
