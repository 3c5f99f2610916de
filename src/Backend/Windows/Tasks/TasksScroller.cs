using Nimbo.Core;

namespace Nimbo.UI;

public sealed class TasksScroller : PreloadScroller<NimboProfileTask>
{
    public override float DeltaToPreload => 0.7f;
}
