using ZarnEngine;

namespace Nimbo.UI;

public sealed class YesNoPopup : Popup
{
    [Authored] public TextLabel Title = null!, Body = null!;

    [Runtime] public Action? YesAction { get; set; }
    [Runtime] public Action? NoAction { get; set; }

    public void Setup(YesOrNoPopupRequest request)
    {
        BeginRequest();
        (Title.Text, Body.Text) = (request.Title, request.Body);
        (YesAction, NoAction) = (request.OnYesAction, request.OnNoAction);
    }

    public void OnYes() => Answer(YesAction);
    public void OnNo() => Answer(NoAction);
}
