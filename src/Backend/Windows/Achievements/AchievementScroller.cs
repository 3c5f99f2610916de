using Nimbo.Core;

namespace Nimbo.UI;

public sealed class AchievementScroller : PreloadScroller<NimboTask>
{
    public override float DeltaToPreload => 0.7f;
}
