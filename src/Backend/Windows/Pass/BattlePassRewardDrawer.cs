namespace Nimbo.UI;

/// <summary>The rewards on one side of a level, premium or free.</summary>
public sealed class BattlePassRewardDrawer : RewardDrawer
{
    [Runtime]
    public BattlePassPrefabs? PassPrefabs { get; private set; }

    public override SceneObject? RewardPrefab
    {
        get => base.RewardPrefab ??= (PassPrefabs ??= NimboScriptable.Get<BattlePassPrefabs>()).RewardDrawer;
        set => base.RewardPrefab = value;
    }

    public override void Init()
    {
        base.Init();
        PassPrefabs = NimboScriptable.Get<BattlePassPrefabs>();
    }

    public void MarkAsRewarded(bool on) => ForAll(icon => icon.MarkAsRewarded(on));

    public void MarkAsLocked(bool on) => ForAll(icon => icon.MarkAsLocked(on));

    void ForAll(Action<BattlePassRewardIcon> mark)
    {
        foreach (var tile in LootPool)
            if (tile.GetComponent<BattlePassRewardIcon>() is { } icon)
                mark(icon);
    }
}
