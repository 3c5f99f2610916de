using Nimbo.Core;

namespace Nimbo.UI;

public sealed class MatchmakingScroller : PreloadScroller<NimboMatchmakingQueue>
{
    public override float DeltaToPreload => 0.75f;
}
