using Nimbo.Core;

namespace Nimbo.UI;

public sealed class AvatarListScroller : PreloadScroller<NimboAvatarState>
{
    /// <summary>Maximum number of avatars. Each one needs its own tile, because a grid can't reuse tiles.</summary>
    public const int MaxAvatars = 24;

    public override float DeltaToPreload => 0.7f;
}
