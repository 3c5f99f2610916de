namespace Nimbo.UI;

/// <summary>
/// Lists the rewards that certain levels pay into the bank. Players with access to the bank receive them when the season ends.
/// </summary>
public sealed class BattlePassBankDrawer : Component
{
    const int Rows = 10;

    [Authored]
    public BattlePassBankScroller Scroller = null!;

    [Runtime]
    public BattlePassPrefabs? PassPrefabs { get; private set; }

    protected override void OnCreated() => PassPrefabs = NimboScriptable.Get<BattlePassPrefabs>();

    public void Draw(List<BattlePassBankLevel> levelTree)
    {
        PassPrefabs ??= NimboScriptable.Get<BattlePassPrefabs>();
        Scroller.Spawn(PassPrefabs.BankSlot, levelTree);
    }

    internal static BattlePassBankDrawer Add(Component parent)
    {
        var area = Kit.Area(parent, "Bank").Filling(28f, 20f, 20f, 0f);
        Kit.Caption(area, "Gold ticket holders only. The bank pays out at the end of the season.", "Hint")
            .Sized(1400f, 44f)
            .At(0f, 1f, 8f)
            .Wraps = false;
        var list = Kit.List(area, "Steps", 14f).Filling(0f, 0f, 0f, 52f);
        return area.SceneObject.AddComponent<BattlePassBankDrawer>(d => d.Scroller = list.Rows<BattlePassBankScroller>(Rows));
    }
}
