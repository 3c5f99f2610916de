namespace Nimbo.UI;

/// <summary>A badge whose window sets the number.</summary>
public sealed class ManualUpdateBadge : BaseBadge
{
    public void UpdateManual(int count) => UpdateCount(count);
}
