namespace ZarnKit;

/// <summary>
/// Disables a button while its input field is empty. Pressing Enter in the empty field highlights the placeholder and keeps the field
/// focused.
/// </summary>
public sealed class NeedsText : Component
{
    const float LitSeconds = 1.2f;

    [Authored]
    public Button Button = null!;

    [Authored]
    public InputField Field = null!;

    bool IsEmpty => string.IsNullOrWhiteSpace(Field.Text);

    protected override void OnEnabled()
    {
        Hear(Field.OnValueChanged, _ => Show());
        Hear(Field.OnSubmitted, _ =>
        {
            if (IsEmpty)
                AskForText();
        });
        Show();
    }

    void Show() => Button.Interactable = !IsEmpty;

    void AskForText()
    {
        Field.Text = ""; // Blanks would hide the placeholder.
        Game.Current.Interface.Focused = Field;
        if (!Field.Placeholder)
            return;
        Tween.Stop(Field.Placeholder);
        Tween.Value(Palette.Accent, color => Field.Placeholder.Color = color, Palette.Muted, LitSeconds).Unscaled().For(Field.Placeholder);
    }
}
