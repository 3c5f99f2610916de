namespace ZarnKit;

/// <summary>How code writes what the player reads. Names and bare numbers go to <see cref="TextLabel.Text"/> instead.</summary>
public static class Saying
{
    /// <summary>Follows a change of the language until something else is written to the label.</summary>
    public static void Say(this TextLabel label, Phrase phrase) => label.SceneObject.GetOrAddComponent<LocalizedText>().Say(phrase);

    public static void Say(this TextLabel label, string term, params object[] values) => label.Say(new Phrase(term, values));
}
