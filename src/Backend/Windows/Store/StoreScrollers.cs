using Nimbo.Core;

namespace Nimbo.UI;

public sealed class StoreTitleScroller : PreloadScroller<NimboStoreTitle>
{
    public override float DeltaToPreload => 0.75f;
}

public sealed class StoreContentScroller : PreloadScroller<NimboStoreItem>
{
    public override float DeltaToPreload => 0.75f;
}
