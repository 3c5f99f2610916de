using Nimbo.Core;

namespace Nimbo.UI;

public sealed class AvatarListScroller : PreloadScroller<NimboAvatarState>
{
    /// <summary>Rows of a grid can't be taken away singly, so all avatars get one.</summary>
    public const int Most = 24;

    public override float DeltaToPreload => 0.7f;
}
