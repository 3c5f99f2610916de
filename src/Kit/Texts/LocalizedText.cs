using System.Numerics;

namespace ZarnKit;

/// <summary>Keeps the label on its object in the player's language until other code changes its text.</summary>
public sealed class LocalizedText : Component
{
    public Phrase Phrase { get; private set; } = Phrase.Empty;

    /// <summary>Format string around the text, such as "&lt;i&gt;{0}&lt;/i&gt;".</summary>
    public string Frame = "{0}";

    string shown = "";

    public void Say(Phrase phrase)
    {
        Phrase = phrase;
        Write(GetComponent<TextLabel>()!);
    }

    protected override void OnEnabled()
    {
        Hear(Localization.Changed, Refresh);
        Refresh();
    }

    void Refresh()
    {
        var label = GetComponent<TextLabel>()!;
        if (label.Text != shown)
            return;
        var isFitted = label.RectOf().SizeDelta == FitOf(label);
        Write(label);
        if (isFitted)
            label.RectOf().SizeDelta = FitOf(label);
    }

    void Write(TextLabel label)
    {
        shown = Phrase.ToString();
        if (Frame != "{0}" && shown.Length > 0)
            shown = string.Format(Frame, shown);
        label.Text = shown;
    }

    /// <summary>Size that <see cref="Kit.Text"/> gives a label by default.</summary>
    internal static Vector2 FitOf(TextLabel label) => new(label.PreferredSize.X + 1f, label.HeightWithin(float.PositiveInfinity));
}
