using ZarnEngine;

namespace Nimbo.UI;

/// <summary>Lets the player change a text. Whoever asked checks it.</summary>
public sealed class EditTextPopup : Popup
{
    [Authored] public TextLabel Title = null!;
    [Authored] public InputField Input = null!;

    [Runtime] public Action<string>? SaveAction { get; set; }
    [Runtime] public Action? CancelAction { get; set; }

    public void Setup(EditTextPopupRequest request)
    {
        BeginRequest();
        (Title.Text, Input.Text) = (request.Title, request.InitialInput);
        (SaveAction, CancelAction) = (request.SaveAction, request.CancelAction);
    }

    public void SaveHandler() => Answer(() => SaveAction?.Invoke(Input.Text));
    public void NoHandler() => Answer(CancelAction);
}
