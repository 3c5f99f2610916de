using Nimbo.Core;

namespace Nimbo.UI;

public sealed class StickerScroller : PreloadScroller<ChatSticker>
{
    public override float DeltaToPreload => 0.7f;
}

public sealed class SimpleItemScroller : PreloadScroller<ItemStack>
{
    public override float DeltaToPreload => 0.7f;

    public void SetPoolCount(int count) => PoolCount = count;
}
