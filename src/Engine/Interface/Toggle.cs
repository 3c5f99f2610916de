namespace ZarnEngine;

public sealed class Toggle : Selectable
{
    bool isOn;
    public bool IsOn { get => isOn; set { if (isOn == value) return; isOn = value; OnValueChanged.Invoke(value); } }
    public ToggleGroup? Group { get; set; }
    /// <summary>Shown while on.</summary>
    public Graphic? Mark { get; set; }
    /// <summary>Only changes are told.</summary>
    public Signal<bool> OnValueChanged { get; } = new();
    public void SetSilently(bool on) => isOn = on;
}
