using Nimbo.Core;

namespace Nimbo.UI;

public sealed class FriendsListScroller : PreloadScroller<ProfileEntity>
{
    public override float DeltaToPreload => 0.7f;
}
