using Nimbo.Core;

namespace Nimbo.UI;

public sealed class AvatarListScroller : PreloadScroller<NimboAvatarState>
{
    public override float DeltaToPreload => 0.7f;
}
