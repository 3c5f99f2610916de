namespace Nimbo.UI;

/// <summary>Shows what its window counts itself.</summary>
public sealed class ManualUpdateBadge : BaseBadge
{
    public void UpdateManual(int count) => UpdateCount(count);
}
