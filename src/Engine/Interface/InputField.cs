namespace ZarnEngine;

public sealed class InputField : Selectable
{
    string text = "";
    public string Text { get => text; set { if (text == value) return; text = value; OnValueChanged.Invoke(value); } }
    public TextLabel? Label { get; set; }
    public TextLabel? Placeholder { get; set; }
    public bool IsPassword { get; set; }
    /// <summary>0 is no limit.</summary>
    public int CharacterLimit { get; set; }
    public bool IsFocused { get; private set; }
    public Signal<string> OnValueChanged { get; } = new();
    public Signal<string> OnEndEdit { get; } = new();
}
