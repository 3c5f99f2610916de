namespace ZarnKit;

/// <summary>A button that is grey while nothing stands in the field that it sends.</summary>
public sealed class NeedsText : Component
{
    [Authored] public Button Button = null!;
    [Authored] public InputField Field = null!;

    protected override void OnEnabled()
    {
        Hear(Field.OnValueChanged, _ => Show());
        Show();
    }

    void Show() => Button.Interactable = !string.IsNullOrWhiteSpace(Field.Text);
}
