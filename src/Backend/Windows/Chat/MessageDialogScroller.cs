using Nimbo.Core;

namespace Nimbo.UI;

public sealed class MessageDialogScroller : PreloadScroller<DialogSlotRequest>
{
    public override float DeltaToPreload => 0.7f;
}
