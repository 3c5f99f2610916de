namespace ZarnKit;

/// <summary>Sets what the player reads on a label. Names and bare numbers go to <see cref="TextLabel.Text"/> instead.</summary>
public static class LabelTexts
{
    /// <summary>Sets the label's text, and translates it again whenever the language changes, until other code changes the text.</summary>
    public static void Say(this TextLabel label, Phrase phrase) => label.SceneObject.GetOrAddComponent<LocalizedText>().Say(phrase);

    public static void Say(this TextLabel label, string term, params object[] values) => label.Say(new Phrase(term, values));
}
