using Nimbo.Core;

namespace Nimbo.UI;

public sealed class PlayerLeaderboardScroller : PreloadScroller<ProfileLeaderboardEntry>
{
    public override float DeltaToPreload => 0.75f;
}
