using Nimbo.Core;

namespace Nimbo.UI;

public sealed class CalendarTitleScroller : PreloadScroller<CalendarInstance>
{
    public override float DeltaToPreload => 0.7f;
}

public sealed class CalendarScroller : PreloadScroller<CalendarPosition>
{
    public override float DeltaToPreload => 0.7f;
}
