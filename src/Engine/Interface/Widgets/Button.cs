namespace ZarnEngine;

public sealed class Button : Selectable, IClickable
{
    public Signal OnClick { get; set; } = new();
    /// <summary>Escape and the gamepad's right button click it: of those that can be reached the uppermost.</summary>
    public bool IsBack { get; set; }
    /// <summary>Enter and the gamepad's lower button click it while nothing else is chosen: of those that can be reached the
    /// uppermost.</summary>
    public bool IsMain { get; set; }

    /// <summary>As a finger would; nothing happens while it can't be used.</summary>
    public void Click() { if (IsInteractable) OnClick.Invoke(); }

    void IClickable.OnClicked(Pointer pointer) => Click();
    protected internal override void OnConfirmed() => Click();
}
