namespace Nimbo.UI;

/// <summary>Counts the rewards of a battle pass that can be claimed. The pass's card sets the number.</summary>
public sealed class BattlePassBadge : BaseBadge
{
    public void UpdatePassBadge(int count) => UpdateCount(count);
}
