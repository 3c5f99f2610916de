using Nimbo.Core;

namespace Nimbo.UI;

public sealed class ClanLeaderboardScroller : PreloadScroller<ClanLeaderboardEntry>
{
    public override float DeltaToPreload => 0.75f;
}
