using Nimbo.Core;

namespace Nimbo.UI;

public sealed class ClanMembersScroller : PreloadScroller<ClanMemberUIRequest>
{
    public override float DeltaToPreload => 0.7f;
}
