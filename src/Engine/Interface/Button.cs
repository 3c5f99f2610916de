namespace ZarnEngine;

public sealed class Button : Selectable
{
    public Signal OnClick { get; set; } = new();
    /// <summary>As a finger would; nothing happens while it can't be used.</summary>
    public void Click() { if (IsInteractable) OnClick.Invoke(); }
}
