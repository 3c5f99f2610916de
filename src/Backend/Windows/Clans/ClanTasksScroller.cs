using Nimbo.Core;

namespace Nimbo.UI;

public sealed class ClanTasksScroller : PreloadScroller<NimboClanTask>
{
    public override float DeltaToPreload => 0.7f;
}
