namespace ZarnEngine;

public sealed class DropDown : Selectable
{
    int value;
    public List<string> Options { get; } = [];
    public int Value { get => value; set { if (this.value == value) return; this.value = value; OnValueChanged.Invoke(value); } }
    public TextLabel? Caption { get; set; }
    public Signal<int> OnValueChanged { get; } = new();
    public void SetSilently(int newValue) => value = newValue;
}
