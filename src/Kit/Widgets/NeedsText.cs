namespace ZarnKit;

/// <summary>
/// A button that is grey while nothing stands in the field that it sends. Enter in the empty field lights up what is to be written there,
/// and one goes on writing.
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
        Field.Text = ""; // Blanks would hide the hint.
        Game.Current.Interface.Focused = Field;
        if (!Field.Placeholder)
            return;
        Tween.Stop(Field.Placeholder);
        Tween.Value(Palette.Accent, color => Field.Placeholder.Color = color, Palette.Muted, LitSeconds).Unscaled().For(Field.Placeholder);
    }
}
