using Nimbo.Core;

namespace Nimbo.UI;

public sealed class AvatarListScroller : PreloadScroller<NimboAvatarState>
{
    /// <summary>Maximum number of avatars. Each one needs a row, because a grid can't reuse rows.</summary>
    public const int MaxAvatars = 24;

    public override float DeltaToPreload => 0.7f;
}
