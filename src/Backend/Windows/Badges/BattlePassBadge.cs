namespace Nimbo.UI;

/// <summary>Rewards of a pass that wait; its card tells how many.</summary>
public sealed class BattlePassBadge : BaseBadge
{
    public void UpdatePassBadge(int count) => UpdateCount(count);
}
