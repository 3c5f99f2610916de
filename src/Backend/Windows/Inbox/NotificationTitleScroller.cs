using Nimbo.Core;

namespace Nimbo.UI;

public sealed class NotificationTitleScroller : PreloadScroller<NotificationSlotRequest>
{
    public override float DeltaToPreload => 0.7f;
}
