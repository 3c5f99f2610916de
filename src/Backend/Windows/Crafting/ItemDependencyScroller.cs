using Nimbo.Core;

namespace Nimbo.UI;

public sealed class ItemDependencyScroller : PreloadScroller<ItemDependencyState>
{
    public override float DeltaToPreload => 0.75f;
}
