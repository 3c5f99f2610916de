using Nimbo.Core;

namespace Nimbo.UI;

public sealed class EventsScroller : PreloadScroller<NimboEvent>
{
    public override float DeltaToPreload => 0.7f;
}
